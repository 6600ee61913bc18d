namespace Quorvane.BattleUi;

/// <summary>Fires the hero's ultimate skill; its ring shows how far that is charged.</summary>
internal sealed class UltimateButton : Node
{
    private const float FlashTime = 0.25f;

    private readonly Ring _gauge = new(Palette.Ultimate, 24);

    public UltimateButton(BattleManager battle) => this.Sized(280, 280).With(
        Touchable("btnUltimate", () => battle.Player?.UseUltimateSkill(),
            new Image("ultimate_base").Filling(),
            _gauge.Filling(7).Bound(() => Math.Min(1, battle.Player?.GetRageShare() ?? 0), static (ring, charge) => ring.Value = charge),
            Icon("ultimate", 136).Centered(0, -8),
            Label("txtUltimate", () => (int)(_gauge.Value * 100), Percent).Sized(36).Outlined().Pinned(0.5f, 1, 0, 16),
            Icon("rays", 380).Centered().Faded(0.5f).Rotating().Ordered(-1).ShownWhile(() => _gauge.Value >= 1 && battle.IsBattleStart)
                .WhenShown(static _ => SFXManager.Instance.PlaySound(SFXType.UltimateReady)))
            .As(KeyRole.Next).EnabledWhile(() => battle.Player?.CanUseUltimate == true).Filling());

    /// <summary>Call whenever the gauge gains charge.</summary>
    public void Flash()
    {
        if (_gauge.Value < 1)
            _gauge.Animate(FlashTime, Easing.Linear, progress => _gauge.Color = progress < 0.5f ? Palette.Cream : Palette.Ultimate);
    }
}
