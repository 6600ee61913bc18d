namespace Quorvane.BattleUi;

/// <summary>Sells skill rolls and stats for lucky coins during the battle. It lies above the controls, so that the hero stays in sight.</summary>
internal sealed class CoinMarket : Node
{
    private bool _isOpen;

    public CoinMarket(BattleManager battle)
    {
        var gacha = new SkillGacha(battle);
        var tabs = new TabButtonGroup()
            .Tab("tabSkills", static () => Lang.K.main_panel_battle_buyskill)
            .Tab("tabBaseStats", static () => Lang.K.main_panel_battle_basestat)
            .Tab("tabOtherStats", static () => Lang.K.main_panel_battle_utilstat);
        // Stays open until a running machine has stopped.
        this.Named("coinMarket").At(0, 946, 1080, 560).ShownWhile(() => (_isOpen || gacha.IsPlayingGacha) && !battle.IsBattleEnd).Add(
            Group().OnPanel().Filling().BlockingTouch(),
            tabs.At(24, 22, 930, 112),
            Button("btnCloseBuyScroll", Toggle, Icon("ui_close", 36)).Neutral().As(KeyRole.Back).EnabledWhile(() => _isOpen).At(966, 24, 92, 88),
            new PanelBattleSkillGacha(gacha).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 0),
            new PanelBattleUpgrade(battle, ..BattleUpgradeManager.BaseStatCount).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 1),
            new PanelBattleUpgrade(battle, BattleUpgradeManager.BaseStatCount..).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 2));
    }

    public void Toggle() => _isOpen = !_isOpen;
}
