namespace Quorvane.Ui;

/// <summary>A few words or a startled mark over a fighter's head; it follows him.</summary>
public sealed class SpeechBubble : Flow
{
    private readonly Character _owner;
    private Func<string>? _text;

    public SpeechBubble(Character owner) : base(isRow: true)
    {
        _owner = owner;
        this.Padded(30, 18).OnCard().With(
            Label("txtDialogue", () => _text?.Invoke() ?? ""),
            Label(static () => "!").Styled(TextStyles.Title).Coloured(Palette.Value).ShownWhile(() => _text is null));
        Pivot = new Vector2(0.5f, 1);
        WhenPopped();
    }

    public void SetExclamation() => Say(null);

    public void SetText(Func<string> text) => Say(text);

    protected override void OnRefresh()
    {
        if (!_owner.Object.IsDestroyed && CameraManager.Instance is { } camera)
            Position = camera.MainCamera.ToScreen((_owner.hpPos ?? _owner.Object).Position) - new Vector2(0, 20);
    }

    private void Say(Func<string>? text)
    {
        _text = text;
        WhenPopped();
    }

    private void WhenPopped() => this.Animate(200, Easing.Pop, way => Scale = new Vector2(way));
}
