namespace Quorvane.BattleUi;

/// <summary>A number on one fighter's body, or above his head.</summary>
internal sealed class FighterSign : Node
{
    private const float ShieldWidth = 72;

    private readonly Camera _camera;
    private readonly Func<Character, Vector3?> _getPosition;
    private readonly Vector2 _offset;
    private Character? _fighter;

    /// <param name="camera">Sees the fighters.</param>
    /// <param name="getPosition">The part of the body that it marks.</param>
    /// <param name="above">How far above it.</param>
    private FighterSign(Camera camera, Func<Character, Vector3?> getPosition, float width, float height, float above)
    {
        (_camera, _getPosition, _offset) = (camera, getPosition, new Vector2(width / 2, height / 2 + above));
        this.At(0, 0, width, height).ShownWhile(() => _fighter is not null);
    }

    /// <summary>How many hits he still blocks, on a shield in front of him.</summary>
    public static FighterSign HitBlocks(Camera camera)
    {
        var sign = new FighterSign(camera, static fighter => fighter.BodyPosition, ShieldWidth, ShieldWidth, 0);
        return sign.With(Icon("Shield", ShieldWidth).Filling(),
            Label("txtHitBlock", () => sign._fighter?.Stats.HitBlockCount.ToInt() ?? 0, static hits => $"{hits}").Sized(34).Outlined().Filling());
    }

    /// <summary>His hit points, above the bar.</summary>
    public static FighterSign HitPoints(Camera camera)
    {
        var sign = new FighterSign(camera, static fighter => fighter.HpPos?.Position, 160, 30, 16);
        return sign.With(Label("txtHitPoints", () => sign._fighter?.Stats.CurrentHp ?? 0, static hp => hp.GetUnitString(0)).Sized(28).Outlined().Filling());
    }

    /// <summary>Null hides it.</summary>
    public void Follow(Character? fighter)
    {
        _fighter = fighter;
        if (fighter is not null && _getPosition(fighter) is { } position)
            Shift = _camera.ToScreen(position) - _offset;
    }
}
