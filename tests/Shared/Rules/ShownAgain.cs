using System.Text.RegularExpressions;

namespace Quorvane.Tests;

/// <summary>A popup that is shown again shows what a fresh one would, however it was left. The lobby's panels stay where they were.</summary>
internal static class ShownAgain
{
    /// <param name="wait">Lets the screen come to rest.</param>
    public static IEnumerable<string> FindTraces(Popup screen, Action wait)
    {
        var fresh = See();
        foreach (var tabs in Shown<TabButtonGroup>())
            tabs.Select(tabs.Content.Children.Count - 1);
        foreach (var list in Shown<Scroll>())
            list.JumpTo(1);
        var again = See();
        return again.Except(fresh).Concat(fresh.Except(again).Select(static gone => "not: " + gone));

        List<T> Shown<T>() where T : Node => [.. screen.All().OfType<T>().Where(static part => part.IsShown)];

        List<string> See()
        {
            screen.Hide();
            wait();
            // One that was made for this one time is gone.
            if (screen.Parent is null)
                return [];
            screen.Open();
            wait();
            // Time goes on.
            return Sight.Of(screen).ConvertAll(static line => Regex.Replace(line, @"\d", "#"));
        }
    }
}
