namespace Quorvane.BattleUi;

/// <summary>Offers a fallen hero his one revival.</summary>
internal sealed class PopupRevive(BattleManager battle) : Popup
{
    private const float DeclineDelay = 1;

    private bool _canDecline;

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(ResultHero.Ribbon(hasWon: false),
        Group(Icon("rays", 420).Centered().Rotating(), Icon("ItemIcon_Heart_Red", 220).Centered()).Sized(InnerWidth, 330),
        Paragraph("txtDesc", static () => Lang.K.main_panel_battle_revive_desc).Mid().Wide(760),
        Button("btnRevive", () => AdManager.Instance.ShowReward(_ => CloseThen(battle.ReviveAd), "reviveAdInGame"),
            static () => Lang.K.main_panel_battle_revive)
            .Primary().Guarded().WithIcon("ui_gift").Wide(460),
        Group(
            Button("btnNoRevive", () => CloseThen(battle.DeclineRevive), static () => Lang.K.main_nothanks)
                .Neutral().As(KeyRole.Back).Wide(400).Centered().ShownWhile(() => _canDecline)
                .WhenShown(static button => button.Animate(0.2f, Easing.Pop, progress => button.Scale = new Vector2(progress))))
            .Sized(InnerWidth, 108));

    protected override void OnShown() => Delay(DeclineDelay).Then(() => _canDecline = true);

    private void CloseThen(Action next)
    {
        Close();
        next();
    }
}
