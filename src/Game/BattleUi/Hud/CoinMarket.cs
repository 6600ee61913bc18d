namespace Quorvane.BattleUi;

/// <summary>What lucky coins buy while the battle goes on: rolls for skills, and stats. It lies above the controls, so that the hero stays in sight.</summary>
internal sealed class CoinMarket : Node
{
    private readonly SkillGacha _gacha;
    private bool _isOpen;

    public CoinMarket(BattleManager battle)
    {
        _gacha = new SkillGacha(battle);
        var tabs = new TabButtonGroup()
            .Tab("tabSkills", static () => Lang.K.main_panel_battle_buyskill)
            .Tab("tabBaseStats", static () => Lang.K.main_panel_battle_basestat)
            .Tab("tabOtherStats", static () => Lang.K.main_panel_battle_utilstat);
        this.Named("coinMarket").At(0, 946, 1080, 560).ShownWhile(() => _isOpen && !battle.IsBattleEnd).Add(
            Group().OnPanel().Filling().Solid(),
            tabs.At(24, 22, 930, 112),
            Button("btnCloseBuyScroll", ClosePanel, Icon("ui_close", 36)).Neutral().At(966, 24, 92, 88),
            new PanelBattleSkillGacha(_gacha).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 0),
            new PanelBattleUpgrade(battle, 0, 6).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 1),
            new PanelBattleUpgrade(battle, 6, 7).At(24, 140, 1032, 400).ShownWhile(() => tabs.Selected.Value == 2));
    }

    public void Toggle()
    {
        if (_isOpen)
            ClosePanel();
        else
            _isOpen = true;
    }

    /// <summary>Not while a roll runs.</summary>
    private void ClosePanel() => _isOpen = _gacha.IsPlayingGacha;
}
