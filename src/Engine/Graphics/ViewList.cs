namespace Engine.Graphics;

/// <summary>The active views of a world, in no particular order.</summary>
internal sealed class ViewList
{
    private readonly List<View> _views = [];

    public int Count => _views.Count;

    public View this[int index] => _views[index];

    public void Add(View view)
    {
        view.Slot = _views.Count;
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
