namespace Quorvane.BattleUi;

/// <summary>Draws the field, behind everything else on the canvas. A game has one view for the idle battle and all others.</summary>
public sealed class BattleView : Node, IDisposable
{
    private readonly World _world = Session.Current.World;
    private readonly Scenery _scenery;
    private Renderer? _renderer;

    public BattleView()
    {
        Camera = (CameraManager.Instance ?? CameraManager.Create(_world)).MainCamera;
        _scenery = new Scenery(_world);
        Name = "battle";
        this.Filling().Clipped().Ordered(int.MinValue);
    }

    public Camera Camera { get; }

    /// <summary>Shows the ground of a chapter's area, or of a dungeon.</summary>
    public void SetBackground(BattleContents contents, int area) => _scenery.Show(contents, area);

    public void Dispose() => _renderer?.Dispose();

    protected override void Draw(Painter painter)
    {
        _renderer ??= new Renderer(painter.Sprites);
        painter.Draw(_renderer, _world, Camera);
    }
}
