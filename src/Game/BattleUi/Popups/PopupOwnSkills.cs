namespace Quorvane.BattleUi;

/// <summary>The pages about the hero's run as a popup.</summary>
internal sealed class PopupOwnSkills(BattleManager battle) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_show_skill,
        new HeroOverview(battle.Player!).Sized(InnerWidth, 1100),
        // Other players' clear logs only cover main battles.
        Button("btnClearLog", () => UIManager.Instance.Pop(new PopupClearLog(battle)), static () => Lang.K.main_clearlog_title)
            .Neutral().WithIcon("atlas_main_icon_friend", 54).Wide(440).ShownWhile(() => battle.IsMainBattleMode),
        CloseButton(Close));
}
