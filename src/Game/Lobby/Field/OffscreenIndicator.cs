namespace Quorvane.Lobby;

/// <summary>Points from the lobby's edge at an object that is out of view. Pressing it moves the camera there.</summary>
public sealed class OffscreenIndicator : Node
{
    private const float HalfSize = 50;

    /// <summary>Between the lobby's menus and panels.</summary>
    private static readonly (Vector2 Min, Vector2 Max) Area = (new(200, 600), new(870, 940));

    private readonly SceneObject _target;
    private readonly Node _arrow;

    /// <param name="onArrived">Runs when the camera reaches the object.</param>
    public OffscreenIndicator(SceneObject target, string icon, Action onArrived)
    {
        _target = target;
        _arrow = new Drawing(DrawArrow).Filling(-26);
        this.Sized(2 * HalfSize, 2 * HalfSize).Add(_arrow, Touchable("btnIndicator", () => MoveCamera(onArrived),
            new Box(Palette.Raised, HalfSize) { Border = 6, BorderColor = Palette.Ink }.Filling().Ordered(-1), Icon(icon, 1.3f * HalfSize)).Filling());
        Pivot = new Vector2(0.5f);
        VisibleWhile = () => !target.IsDestroyed && target.IsActiveInScene && CameraManager.Instance is not null && IsOutOfView();
    }

    protected override void OnRefresh()
    {
        if (CameraManager.Instance is not { } camera)
            return;
        var canvas = Engine.Graphics.Camera.Canvas;
        var screenPosition = camera.MainCamera.ToScreen(_target.Position);
        Position = Vector2.Clamp(screenPosition, Area.Min, Area.Max);
        var direction = screenPosition - canvas / 2;
        _arrow.Rotation = MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;
    }

    private bool IsOutOfView()
    {
        var screenPosition = CameraManager.Instance!.MainCamera.ToScreen(_target.Position);
        var canvas = Engine.Graphics.Camera.Canvas;
        return screenPosition.X < 0 || screenPosition.Y < 0 || screenPosition.X > canvas.X || screenPosition.Y > canvas.Y;
    }

    private void MoveCamera(Action onArrived)
    {
        if (BattleManager.Instance is { BattleContents: BattleContents.IdleStage } && !_target.IsDestroyed)
            CameraManager.Instance?.MoveToTarget(_target.Position, onArrived, 0.3f);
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
        canvas.DrawPath(arrow, painter.PaintFor(Palette.Value));
        canvas.DrawPath(arrow, painter.PaintFor(Palette.Ink, 6));
    }
}
