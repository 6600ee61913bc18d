using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>
/// A rectangle on a screen, which can hold others. Lengths are units of the 1080 × 1920 canvas, and y points down.
/// <see cref="NodeExtensions"/> has chainable methods for placing, showing and moving nodes.
/// </summary>
public partial class Node
{
    private readonly List<Node> _children = [];
    private int _order;
    private bool _isVisible = true;

    public string Name { get; set; } = "";
    public Node? Parent { get; private set; }
    public NodeTree? Tree { get; private set; }
    public IReadOnlyList<Node> Children => _children;

    /// <summary>The same list, for loops that don't allocate.</summary>
    private protected List<Node> ChildList => _children;

    /// <summary>Siblings with a higher order lie on top; equal ones, in the order added.</summary>
    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            if (Parent is { } parent)
            {
                parent._children.Remove(this);
                parent.Insert(this);
            }
        }
    }

    public bool IsVisible
    {
        get => _isVisible;
        set
        {
            if (_isVisible == value)
                return;
            _isVisible = value;
            SetShown(value && Parent is { IsShown: true });
            Parent?.Invalidate();
        }
    }

    /// <summary>Whether the node and all its ancestors are visible in a tree.</summary>
    public bool IsShown { get; private set; }

    public float Opacity { get; set; } = 1;
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Moves the node without affecting the layout; used by animations.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>The center of scaling and rotation, as a fraction of the size.</summary>
    public Vector2 TransformOrigin { get; set; } = new(0.5f);

    /// <summary>Hides what reaches over the edges; touches outside don't count either.</summary>
    public bool IsClipped { get; set; }

    /// <summary>Keeps its last content, and can neither be touched nor found by name. Its own animations continue.</summary>
    public bool IsInert
    {
        get;
        set
        {
            field = value;
            if (value)
                Tree?.Pointer.EndTouchOn(this);
        }
    }

    /// <summary>Whether a touch ends here instead of reaching what lies below.</summary>
    public bool BlocksTouch { get; set; }

    public event Action? Shown;
    public event Action? Hidden;

    public void Add(params ReadOnlySpan<Node?> children)
    {
        foreach (var child in children)
        {
            if (child is null)
                continue;
            child.Parent?.Remove(child);
            child.Parent = this;
            Insert(child);
            child.SetTree(Tree);
            child.SetShown(IsShown && child.UpdateVisibility());
        }
        Invalidate();
    }

    public void Remove(Node child)
    {
        if (!_children.Remove(child))
            return;
        child.SetShown(false);
        child.Parent = null;
        child.SetTree(null);
        Invalidate();
    }

    public void Clear()
    {
        while (_children.Count > 0)
            Remove(_children[^1]);
    }

    /// <summary>The first descendant of that name, own children before their descendants; null if there is none.</summary>
    public Node? Find(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;
        }
        foreach (var child in _children)
        {
            if (child.Find(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first node of that name which is shown; names of hidden screens don't count.</summary>
    public Node? FindShown(string name)
    {
        foreach (var child in _children)
        {
            if (child.IsShown && (child.Name == name ? child : child.FindShown(name)) is { } found)
                return found;
        }
        return null;
    }

    public IEnumerable<Node> All() => _children.SelectMany(child => child.All()).Prepend(this);

    public bool IsIn(Node? ancestor) => ancestor is not null && (this == ancestor || Parent?.IsIn(ancestor) == true);

    private void Insert(Node child)
    {
        var index = _children.Count;
        while (index > 0 && _children[index - 1]._order > child._order)
            index--;
        _children.Insert(index, child);
    }

    private protected void SetTree(NodeTree? tree)
    {
        Tree = tree;
        foreach (var child in _children)
            child.SetTree(tree);
    }

    private protected void SetShown(bool isShown)
    {
        if (IsShown == isShown)
            return;
        IsShown = isShown;
        if (isShown)
        {
            // While it was hidden the language may have changed.
            ReadBindings(true);
            OnShown();
            Shown?.Invoke();
        }
        else
        {
            StopAnimations();
            Tree?.Pointer.OnNodeHidden(this);
            OnHidden();
        }
        for (var i = 0; i < _children.Count; i++)
            _children[i].SetShown(isShown && _children[i].UpdateVisibility());
        // Listeners may remove the node, and its children must be hidden by then.
        if (!isShown)
            Hidden?.Invoke();
    }

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    /// <summary>How far beyond its edges a clipped node still shows what lies on it.</summary>
    private protected virtual Vector2 ClipMargin => Vector2.Zero;

    /// <summary>Whether nothing below its rectangle can be seen.</summary>
    protected virtual bool IsOpaque => false;

    protected virtual void Draw(Painter painter) { }

    /// <summary>Drawn after the children.</summary>
    protected virtual void DrawOver(Painter painter) { }

    /// <summary>The last node drawn that hides the whole canvas; null if none does.</summary>
    internal Node? FindCover()
    {
        if (!_isVisible || Opacity < 1 || Bounds != SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y) || !LocalMatrix().IsIdentity)
            return null;
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (_children[i].FindCover() is { } cover)
                return cover;
        }
        return IsOpaque ? this : null;
    }

    internal void Render(Painter painter)
    {
        if (!_isVisible || Opacity <= 0 || Bounds.IsEmpty && IsClipped || Parent?.Parent is Scroll scroll && scroll.IsFarFromView(this))
            return;
        if (painter.Cover == this)
            painter.Cover = null;
        var isHidden = painter.Cover is not null;
        if (isHidden && !painter.Cover!.IsIn(this))
            return;
        painter.Enter(LocalMatrix(), Opacity);
        if (IsClipped)
            painter.Clip(SKRect.Inflate(new SKRect(0, 0, Width, Height), ClipMargin.X, ClipMargin.Y));
        if (!isHidden)
            Draw(painter);
        for (var i = 0; i < _children.Count; i++)
            _children[i].Render(painter);
        DrawOver(painter);
        painter.Leave();
    }
}
