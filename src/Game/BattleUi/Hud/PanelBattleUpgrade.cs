namespace Quorvane.BattleUi;

/// <summary>Stats that the hero can raise for this battle, each with its next price.</summary>
internal sealed class PanelBattleUpgrade : Node
{
    private readonly BattleManager _battle;

    public PanelBattleUpgrade(BattleManager battle, Range stats)
    {
        _battle = battle;
        Add(Tiles(2, [.. BattleUpgradeManager.UpgradeBaseStatData.Take(stats).Select(StatRow)]).Spaced(12, 8).Wide(1032));
    }

    private Node StatRow(UpgradeStatData stat)
    {
        bool IsMax() => LevelOf(stat) >= stat.MaxLevel;
        var button = BuyButton("btnUpgrade" + stat.StatType, _ => _battle.Player?.UpgradeStat(stat) == true, Icon("atlas_main_icon_luckycoin", 38),
            Label("txtPrice", () => stat.PriceAfter(LevelOf(stat)), static price => $"{price}")
                .Styled(TextStyles.Button).RedWhile(() => _battle.Player?.CanUpgrade(stat) != true))
            .Repeating(0.15f).NotYetUnless(() => _battle.Player?.CanUpgrade(stat) == true, static () => Lang.K.main_popup_battleskillshop_short)
            .Sized(150, 80).ShownWhile(() => !IsMax());
        return Row(
            Column(Label("txtStat", () => stat.StatType.GetStatName()).Sized(24).Left(),
                Row(Label("txtStatValue", () => LevelOf(stat), level => StatCategory.FormatValue(stat.StatType, stat.StatValue * level))
                        .Sized(28).Colored(Palette.Value).Left().Sharing(),
                    Label("txtLevel", () => LevelOf(stat), static level => Lang.K.main_level(level)).Sized(24).Colored(Palette.Muted).Right()))
                .Spaced(0).Across(Align.Stretch).Sharing(),
            button, Label("txtMax", static () => Lang.K.main_maxlevel).Sized(26).Colored(Palette.Good).Wide(150).ShownWhile(IsMax))
            .Spaced(10).Padded(18, 4).OnWell().Sized(510, 92);
    }

    private int LevelOf(UpgradeStatData stat) => _battle.Player?.GetUpgradeLevel(stat) ?? 0;
}
