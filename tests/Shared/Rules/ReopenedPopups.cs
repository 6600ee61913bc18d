using System.Text.RegularExpressions;

namespace Quorvane.Tests;

/// <summary>A reopened popup looks like a fresh one, however it was left. The lobby's panels keep their state.</summary>
internal static class ReopenedPopups
{
    /// <param name="wait">Waits for animations to end.</param>
    public static IEnumerable<string> FindTraces(Popup popup, Action wait)
    {
        var fresh = DescribeReopened();
        foreach (var tabs in Shown<TabButtonGroup>())
            tabs.Select(tabs.Content.Children.Count - 1);
        foreach (var list in Shown<Scroll>())
            list.JumpTo(1);
        var again = DescribeReopened();
        return again.Except(fresh).Concat(fresh.Except(again).Select(static gone => "missing: " + gone));

        List<T> Shown<T>() where T : Node => [.. popup.All().OfType<T>().Where(static node => node.IsShown)];

        List<string> DescribeReopened()
        {
            popup.Hide();
            wait();
            // A one-time popup is gone.
            if (popup.Parent is null)
                return [];
            popup.Open();
            wait();
            // Timers run on.
            return ScreenText.Read(popup).ConvertAll(static line => Regex.Replace(line, @"\d", "#"));
        }
    }
}
