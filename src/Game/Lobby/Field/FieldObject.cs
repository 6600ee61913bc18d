namespace Quorvane.Lobby;

/// <summary>A touchable object in the field behind the lobby; it shrinks a little while pressed.</summary>
internal sealed class FieldObject : Node
{
    private const float PressedScale = 0.9f;

    private readonly SceneObject _body;
    private readonly SpriteView _view;
    private readonly float _size;
    private readonly UIButton _button;

    public FieldObject(string name, string sprite, Vector3 position, float size, float touchSize, Action onTouched)
    {
        _size = size;
        _body = Session.Current.World.Create(name);
        _body.Position = position;
        _body.Add(_view = new SpriteView { Sprite = sprite, Size = size });
        Pivot = new Vector2(0.5f, 1);
        this.Sized(touchSize, touchSize).With(_button = Touchable("btn" + name, onTouched).EnabledWhile(() => !IsFaint).Filling());
    }

    public SceneObject Body => _body;

    /// <summary>Faint while there is nothing to get.</summary>
    public bool IsFaint { get; set; }

    protected override void OnShown() => _body.IsActive = true;

    protected override void OnHidden()
    {
        if (!_body.IsDestroyed)
            _body.IsActive = false;
    }

    protected override void OnRefresh()
    {
        if (CameraManager.Instance is not { } camera)
            return;
        Position = camera.MainCamera.ToScreen(_body.Position);
        _button.IsVisible = Position.X > Width / 2 && Position.X < Camera.Canvas.X - Width / 2;
        _view.Size = _size * (_button.IsDown ? PressedScale : 1);
        _view.Opacity = IsFaint ? 0.5f : 1;
    }
}
