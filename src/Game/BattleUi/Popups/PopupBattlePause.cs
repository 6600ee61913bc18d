namespace Quorvane.BattleUi;

/// <summary>The battle stands still: go on, look at what the hero has, or leave.</summary>
internal sealed class PopupBattlePause(BattleManager battle) : Popup
{
    protected override Node Build() => Frame(battle.StageTitle,
        new OwnSkills(battle.Player!).Sized(Inner, 1000),
        Row(Button("btnHome", GoHome, static () => Lang.K.main_giveup).Danger().Sharing(),
            Button("btnOwnSkills", () => UIManager.Instance.Pop(new PopupDamageMeter(battle)), static () => Lang.K.main_panel_battle_damagerecord).Neutral().Sharing(),
            Button("btnResume", Close, static () => Lang.K.main_continue).Primary().Sharing()).Spaced(20).Wide(Inner));

    /// <summary>Asks first where something would be lost.</summary>
    private void GoHome()
    {
        if (battle.CheckFreeExit())
            Leave();
        else
            UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(Lang.K.main_giveup,
                battle.GivingUpTakesTicket ? Lang.K.main_giveup_ask_ticket : Lang.K.main_giveup_ask,
                okLabel: Lang.K.main_continue, ok: Close, cancel: Leave, cancelLabel: Lang.K.main_giveup, canDismiss: true));
    }

    private void Leave()
    {
        Close();
        battle.Leave();
    }
}
