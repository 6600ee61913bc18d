namespace Quorvane.BattleUi;

/// <summary>Offers a fallen hero his one revival.</summary>
internal sealed class PopupRevive(BattleManager battle) : Popup
{
    private const float RefusalAfter = 1000;

    private bool _mayRefuse;

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(ResultHero.Ribbon(hasWon: false),
        Group(Icon("rays", 420).Centered().Turning(), Icon("ItemIcon_Heart_Red", 220).Centered()).Sized(InnerWidth, 330),
        Paragraph("txtDesc", static () => Lang.K.main_panel_battle_revive_desc).Mid().Wide(760),
        Button("btnRevive", () => AdManager.Instance.ShowReward(_ => CloseThen(battle.ReviveAd), "reviveAdInGame"),
            static () => Lang.K.main_panel_battle_revive)
            .Primary().Guarded().WithIcon("ui_gift").Wide(460),
        Group(
            Button("btnNoRevive", () => CloseThen(battle.DeclineRevive), static () => Lang.K.main_nothanks)
                .Neutral().As(KeyRole.Back).Wide(400).Centered().ShownWhile(() => _mayRefuse)
                .WhenShown(static button => button.Animate(200, Easing.Pop, progress => button.Scale = new Vector2(progress))))
            .Sized(InnerWidth, 108));

    protected override void OnShown() => Delay(RefusalAfter).Then(() => _mayRefuse = true);

    private void CloseThen(Action next)
    {
        Close();
        next();
    }
}
