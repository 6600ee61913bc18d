namespace Quorvane.BattleUi;

/// <summary>A popup of the battle that isn't a choice of the run: a frame that jumps up over a dark field.</summary>
internal abstract class BattlePopup : Node
{
    private readonly Box _scrim = Scrim();
    private Node? _frame;

    protected BattlePopup() => this.Filling().Add(_scrim);

    protected void SetFrame(Node frame)
    {
        _frame = frame;
        Add(frame);
        Shown += () => frame.PopIn(_scrim);
    }

    protected void Close() => _frame!.PopOut(() =>
    {
        Parent?.Remove(this);
        Closed();
    });

    protected virtual void Closed() { }
}
