namespace Quorvane.Progression;

/// <summary>Every rune that can be dug up at a level, with its chance.</summary>
public sealed class PopupRuneChanceInfo(RuneManager runes, RuneExcavationManager excavation) : Popup
{
    private IReadOnlyList<(ItemBase Item, float Chance)> _chances = [];
    private int _level;

    protected override void OnOpening() => _level = excavation.LevelIndex;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_rune_summoninfo_title,
        Paged(Label("txtLevel", () => _level, static level => Lang.K.main_rune_excavate_level(level + 1)).Styled(TextStyles.Name),
            step => _level += step, step => _level + step >= 0 && _level + step < RuneExcavationBalance.MaxLevel).Wide(InnerWidth),
        Grid().Sized(InnerWidth, 1080),
        CloseButton(Close));

    /// <summary>Best first; the highest level also pays coins.</summary>
    internal static List<(ItemBase Item, float Chance)> ChancesAt(int level, RuneManager runes)
    {
        var weights = RuneExcavationBalance.TierWeights[level];
        var chances = runes.GetRuneList().Where(rune => weights[(int)rune.Tier] > 0).OrderByDescending(rune => rune.Tier)
            .Select(rune => ((ItemBase)rune, weights[(int)rune.Tier] / runes.GetRuneList(rune.Tier).Count / 100)).ToList();
        if (RuneExcavationBalance.GetCoinReward(level) is > 0 and var coins)
            chances.Add((new CurrencyItem(CurrencyType.RuneShopCoin, coins), 1));
        return chances;
    }

    private Scroll Grid()
    {
        var cells = Cells(() => _chances, 132, 180, static entry => Column(
            ItemCell(() => entry().Item, 132, amount: () => entry().Item is CurrencyItem coins ? "x" + coins.Amount : ""),
            Label("txtChance", () => entry().Chance, PopupGetChanceInfo.ChanceText).Styled(TextStyles.Small)).Spaced(10));
        cells.Gap = new Vector2(24, 18);
        var scroll = Scroll("scrollRect", Column(cells).Across(Align.Stretch).Padded(16, 20));
        return scroll.Bound(() => _level, (_, level) => (_chances, scroll.Progress) = (ChancesAt(level, runes), 0));
    }
}
