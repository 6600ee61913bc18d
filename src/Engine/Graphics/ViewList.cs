namespace Engine.Graphics;

/// <summary>The active views of a world, in no particular order.</summary>
internal sealed class ViewList
{
    private readonly List<View> _views = [];
    private ushort _nextActivationNumber;

    public int Count => _views.Count;

    public View this[int index] => _views[index];

    public void Add(View view)
    {
        (view.Slot, view.ActivationNumber) = (_views.Count, _nextActivationNumber++);
        _views.Add(view);
    }

    public void Remove(View view)
    {
        var last = _views[^1];
        _views[view.Slot] = last;
        last.Slot = view.Slot;
        _views.RemoveAt(_views.Count - 1);
        view.Slot = -1;
    }
}
