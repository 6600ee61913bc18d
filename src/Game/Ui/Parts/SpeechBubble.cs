namespace Quorvane.Ui;

/// <summary>What a fighter says, above its head. A new line replaces the last one.</summary>
internal sealed class SpeechBubble : Node
{
    private readonly Camera _camera;
    private Character? _speaker;
    private string _text = "";
    private float _remaining;

    public SpeechBubble(Camera camera)
    {
        _camera = camera;
        Add(Row(Label("txtTalk", () => _text).Sized(32)).Padded(28, 16).OnPill().Pinned(0.5f, 1));
        this.Sized(600, 80).ShownWhile(() => _remaining > 0);
    }

    /// <summary>Whether the player is looking at something else. The text then waits for him.</summary>
    public Func<bool> IsPaused { get; init; } = static () => false;

    public void Say(Character speaker, string text, float seconds) => (_speaker, _text, _remaining) = (speaker, text, seconds);

    protected override void OnStep(float seconds)
    {
        if (!IsPaused())
            _remaining -= seconds;
        if (!_speaker.IsAlive())
            _remaining = 0;
    }

    /// <summary>Only shifts the drawing, so that no new layout is needed.</summary>
    protected override void OnRefresh()
    {
        if (!_speaker.Exists())
            return;
        var head = _camera.ToScreen((_speaker.HpPos ?? _speaker.HitPos).Position);
        Shift = new Vector2(Math.Clamp(head.X - 300, 0, Camera.Canvas.X - 600), Math.Max(330, head.Y - 100));
    }
}
