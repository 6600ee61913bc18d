namespace Quorvane.Lobby;

/// <summary>Points from the lobby's edge at an object that is out of view. Pressing it moves the camera there.</summary>
public sealed class OffscreenIndicator : Node
{
    private const float Half = 50;

    /// <summary>Between the lobby's menus and panels.</summary>
    private static readonly (Vector2 Min, Vector2 Max) Room = (new(200, 600), new(870, 940));

    private readonly SceneObject _owner;
    private readonly Node _arrow;

    /// <param name="arrived">Runs when the camera reaches the object.</param>
    public OffscreenIndicator(SceneObject owner, string icon, Action arrived)
    {
        _owner = owner;
        _arrow = new Drawing(DrawArrow).Filling(-26);
        this.Sized(2 * Half, 2 * Half).Add(_arrow, Touchable("btnIndicator", () => Visit(arrived),
            new Box(Palette.Raised, Half) { Border = 6, BorderColour = Palette.Ink }.Filling().Ordered(-1), Icon(icon, 1.3f * Half)).Filling());
        Pivot = new Vector2(0.5f);
        VisibleWhile = () => !owner.IsDestroyed && owner.IsActiveInScene && CameraManager.Instance is not null && IsOutOfView();
    }

    protected override void OnRefresh()
    {
        if (CameraManager.Instance is not { } camera)
            return;
        var canvas = Engine.Graphics.Camera.Canvas;
        var place = camera.MainCamera.ToScreen(_owner.Position);
        Position = Vector2.Clamp(place, Room.Min, Room.Max);
        var way = place - canvas / 2;
        _arrow.Turn = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    private bool IsOutOfView()
    {
        var place = CameraManager.Instance!.MainCamera.ToScreen(_owner.Position);
        var canvas = Engine.Graphics.Camera.Canvas;
        return place.X < 0 || place.Y < 0 || place.X > canvas.X || place.Y > canvas.Y;
    }

    private void Visit(Action arrived)
    {
        if (BattleManager.Instance is { BattleContents: BattleContents.IdleStage } && !_owner.IsDestroyed)
            CameraManager.Instance?.MoveToTarget(_owner.Position, arrived, 0.3f);
    }

    private static void DrawArrow(Painter painter, Vector2 size)
    {
        using var outline = new SkiaSharp.SKPathBuilder();
        outline.MoveTo(size.X - 34, size.Y / 2 - 26);
        outline.LineTo(size.X, size.Y / 2);
        outline.LineTo(size.X - 34, size.Y / 2 + 26);
        outline.Close();
        using var arrow = outline.Detach();
        var canvas = painter.CanvasFor(SkiaSharp.SKRect.Create(-8, -8, size.X + 16, size.Y + 16), 0);
        canvas.DrawPath(arrow, painter.Paint(Palette.Value));
        canvas.DrawPath(arrow, painter.Paint(Palette.Ink, 6));
    }
}
