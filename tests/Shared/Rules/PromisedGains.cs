using System.Globalization;

namespace Quorvane.Tests;

/// <summary>A stat reaches the value its arrow promised, and the hero gains as much as the screen says.</summary>
internal sealed class PromisedGains
{
    private readonly Dictionary<Label, (string Now, string Next)> _steps = Steps();
    private readonly ILookup<string, decimal> _shownBefore = ShownStats();
    private readonly Dictionary<StatType, BigNumber> _statsBefore = new(HeroStats());

    /// <summary>Call after a press that changed what the player owns.</summary>
    public IEnumerable<string> FindBrokenPromises()
    {
        var current = Steps();
        foreach (var (label, promise) in _steps)
        {
            if (current.GetValueOrDefault(label).Now is { } actual && actual != promise.Now && actual != promise.Next)
                yield return $"promises {promise.Next}, but brings {actual}";
        }
        // Gear that isn't worn adds nothing.
        if (ScreenText.VisibleNodes(UIManager.Instance.Root).Any(static node => node is Button { Name: "btnEquip", IsEnabled: true }))
            yield break;
        foreach (var promised in ShownStats().Where(promised => promised.Count() == _shownBefore[promised.Key].Count()))
        {
            var before = _shownBefore[promised.Key];
            var rise = (double)promised.Zip(before, static (now, before) => now - before).Where(static rise => rise > 0).DefaultIfEmpty(0).Min();
            // One may be rounded more than the other.
            var rounding = promised.Concat(before).Max(static number => Math.Pow(10, -number.Scale));
            var gain = Enum.GetValues<StatType>().Where(stat => stat.GetStatName() == promised.Key).Max(GainOf);
            if (gain < rise * 0.99 - rounding)
                yield return $"promises {rise:0.##} more {promised.Key}, but the hero gains {gain:0.##}";
        }
    }

    private double GainOf(StatType stat) =>
        (HeroStats().GetValueOrDefault(stat) - _statsBefore.GetValueOrDefault(stat)).ToDouble() * stat.GetStatTypePowerValue();

    private static Dictionary<StatType, BigNumber> HeroStats() => StatCalculator.GetPlayerStat() ?? [];

    /// <summary>The values before and after each arrow.</summary>
    private static Dictionary<Label, (string Now, string Next)> Steps()
    {
        var steps = new Dictionary<Label, (string, string)>();
        foreach (var arrow in ScreenText.VisibleNodes(UIManager.Instance.Root).OfType<Image>().Where(static image => image.Sprite == "ui_arrow"))
        {
            var row = arrow.Parent!.Children.ToList();
            if (row.ElementAtOrDefault(row.IndexOf(arrow) - 1) is Label currentLabel && row.ElementAtOrDefault(row.IndexOf(arrow) + 1) is Label nextLabel)
                steps[currentLabel] = (Plain(currentLabel), Plain(nextLabel));
        }
        return steps;
    }

    /// <summary>Only one side has a sign or a set bonus.</summary>
    private static string Plain(Label label) => label.Text.Split(" <")[0].TrimStart('+');

    /// <summary>The numbers after the names of the hero's stats, without abbreviated ones, which are too coarse.</summary>
    private static ILookup<string, decimal> ShownStats()
    {
        var names = HeroStats().Keys.Select(static stat => stat.GetStatName()).ToHashSet();
        var texts = ScreenText.VisibleNodes(UIManager.Instance.Root).OfType<Label>().SelectMany(static label => label.Text.Split(" +")).ToList();
        return texts.Zip(texts.Skip(1)).Where(pair => names.Contains(pair.First))
            .Select(static pair => (pair.First,
                IsNumber: decimal.TryParse(pair.Second.Split(" <")[0].Trim('+', '%'), CultureInfo.InvariantCulture, out var number), number))
            .Where(static stat => stat.IsNumber).ToLookup(static stat => stat.First, static stat => stat.number);
    }
}
