namespace Quorvane.BattleUi;

/// <summary>How many hits a fighter still swallows, on the shield before its body.</summary>
internal sealed class HitBlockSign : Node
{
    private const float Side = 72;

    private readonly Camera _camera;
    private Character? _fighter;

    public HitBlockSign(Camera camera)
    {
        _camera = camera;
        this.At(0, 0, Side, Side).ShownWhile(() => _fighter is not null).Add(Icon("Shield", Side).Filling(),
            Label("txtHitBlock", () => _fighter?.Stats.HitBlockCount.ToInt() ?? 0, static hits => $"{hits}").Sized(34).Outlined().Filling());
    }

    /// <summary>None hides it.</summary>
    public void Follow(Character? fighter)
    {
        _fighter = fighter;
        if (fighter is not null)
            Shift = _camera.ToScreen(fighter.HitPos.Position) - new Vector2(Side / 2);
    }
}
