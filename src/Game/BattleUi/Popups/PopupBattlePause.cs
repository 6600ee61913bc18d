namespace Quorvane.BattleUi;

/// <summary>The pause menu: resume, look at the hero's build, or leave.</summary>
internal sealed class PopupBattlePause(BattleManager battle) : Popup
{
    /// <summary>Room for the names of challenges in every language.</summary>
    private const float RibbonWidth = 960;

    protected override Node Build() => Frame(Ribbon(battle.GetStageTitle).Wide(RibbonWidth),
        new HeroOverview(battle.Player!).Sized(InnerWidth, 1000),
        Row(Button("btnHome", GoHome, static () => Lang.K.main_giveup).Danger().Sharing(),
            Button("btnOwnSkills", () => UIManager.Instance.Pop(new PopupDamageMeter(battle)), static () => Lang.K.main_panel_battle_damagerecord)
                .Neutral().Sharing(),
            Button("btnResume", Close, static () => Lang.K.main_continue).Primary().Sharing()).Spaced(20).Wide(InnerWidth));

    /// <summary>Asks first if something would be lost.</summary>
    private void GoHome()
    {
        if (battle.CheckFreeExit())
            Leave();
        else
            UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(Lang.K.main_giveup, Question(),
                okLabel: Lang.K.main_continue, ok: Close, cancel: Leave, cancelLabel: Lang.K.main_giveup, canDismiss: true));
    }

    /// <summary>Names what would be lost.</summary>
    private string Question() =>
        battle.IsMainBattleMode ? Lang.K.main_giveup_ask_energy(battle.BattleStageDataManager.GetBattleEnergy())
        : battle.GivingUpTakesTicket ? Lang.K.main_giveup_ask_ticket
        : Dungeon.Find(battle.BattleContents) is { IsScored: true, HasWaves: false } ? Lang.K.main_giveup_ask_score
        : Lang.K.main_giveup_ask;

    private void Leave()
    {
        Close();
        battle.Leave();
    }
}
