namespace Quorvane.Lobby;

/// <summary>A touchable object in the field behind the lobby; it shrinks a little while pressed.</summary>
internal sealed class FieldObject : Node
{
    private const float PressedScale = 0.9f;

    private readonly SpriteView _view;
    private readonly float _size;
    private readonly UIButton _button;

    public FieldObject(string name, string sprite, Vector3 position, float size, float touchSize, Action onTouched)
    {
        _size = size;
        Body = Session.Current.World.Create(name);
        Body.Position = position;
        Body.Add(_view = new SpriteView { Sprite = sprite, Size = size });
        Pivot = new Vector2(0.5f, 1);
        this.Sized(touchSize, touchSize).With(_button = Touchable("btn" + name, onTouched).EnabledWhile(() => !IsFaint).Filling());
    }

    public SceneObject Body { get; }

    /// <summary>Faint while there is nothing to get.</summary>
    public bool IsFaint { get; set; }

    protected override void OnShown() => Body.IsActive = true;

    protected override void OnHidden()
    {
        if (!Body.IsDestroyed)
            Body.IsActive = false;
    }

    protected override void OnRefresh()
    {
        if (CameraManager.Instance is not { } camera)
            return;
        Position = camera.MainCamera.ToScreen(Body.Position);
        _button.IsVisible = Position.X > Width / 2 && Position.X < Camera.Canvas.X - Width / 2;
        _view.Size = _size * (_button.IsDown ? PressedScale : 1);
        _view.Opacity = IsFaint ? 0.5f : 1;
    }
}
