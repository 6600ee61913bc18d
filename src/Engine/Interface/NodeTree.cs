using Engine.Graphics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>
/// Everything on the canvas: lays out, takes touches and keys, and draws, with or without a window. Call <see cref="Step"/>
/// after the world's step.
/// </summary>
public sealed class NodeTree : IDisposable
{
    private readonly Painter _painter;
    private readonly HashSet<Key> _heldKeys = [];
    private TextField? _focused;

    public NodeTree(World world, SpriteStore sprites, FontSet fonts)
    {
        (World, Sprites, Fonts) = (world, sprites, fonts);
        _painter = new Painter(sprites);
        Pointer = new Pointer(this);
        InputMethod = new InputMethod(this);
        Root = new RootNode(this);
    }

    public World World { get; }
    public SpriteStore Sprites { get; }
    public FontSet Fonts { get; private set; }
    public Pointer Pointer { get; }
    public InputMethod InputMethod { get; }
    public Node Root { get; }

    /// <summary>The field that receives typed text; null while something covers it, such as a dialog.</summary>
    public TextField? FocusedField => _focused is { IsShown: true } && this.ClickPointOf(_focused) is not null ? _focused : null;

    /// <summary>Gives text fields the clipboard and the input method; null in tests.</summary>
    public IDevice? Device { get; set; }

    /// <summary>Called on every release of a button, clicked or refused; plays the click sound.</summary>
    public event Action<Button>? ButtonReleased;

    /// <summary>Called on each key press while no field has focus.</summary>
    public event Action<KeyPress>? KeyPressed;

    internal bool IsLayoutDue { get; set; } = true;

    /// <summary>Advances by the frame that the world has just stepped.</summary>
    public void Step()
    {
        Root.Step(World.RealDeltaTime);
        Refresh();
        InputMethod.FollowFocus();
    }

    /// <summary>Updates every bound value without advancing time.</summary>
    public void Refresh()
    {
        Root.Refresh(false);
        LayOut();
    }

    /// <summary>Reshapes every text with the fonts of a new language.</summary>
    public void ChangeFonts(FontSet fonts)
    {
        Fonts = fonts;
        foreach (var label in Root.All().OfType<Label>())
            label.Reshape();
        Root.Refresh(true);
        IsLayoutDue = true;
    }

    public void LayOut()
    {
        // A grid may learn its number of columns only when placed, and then need another height.
        for (var round = 0; IsLayoutDue && round < 3; round++)
        {
            IsLayoutDue = false;
            Root.Arrange(SKRect.Create(0, 0, Camera.Canvas.X, Camera.Canvas.Y));
        }
    }

    /// <summary>Draws on a canvas whose units are those of the reference canvas.</summary>
    public void Draw(SKCanvas canvas)
    {
        LayOut();
        _painter.Begin(canvas);
        _painter.Cover = Root.FindCover();
        Root.Render(_painter);
        _painter.End();
    }

    /// <summary>Passes a key to the focused field, or else to the listeners; true when a field has used it.</summary>
    public bool HandleKey(KeyPress press)
    {
        if (!press.IsDown)
        {
            _heldKeys.Remove(press.Key);
            return false;
        }
        if (FocusedField is { } field)
            return field.HandleKey(press);
        _heldKeys.Add(press.Key);
        KeyPressed?.Invoke(press);
        return false;
    }

    /// <summary>Whether either key is held down, but not for typing.</summary>
    public bool IsHeld(Key key, Key alternative) => _heldKeys.Contains(key) || _heldKeys.Contains(alternative);

    /// <summary>Focuses a field, or none for null.</summary>
    public void Focus(TextField? field)
    {
        if (_focused == field)
            return;
        var previous = _focused;
        _focused = field;
        previous?.OnFocusChanged();
        field?.OnFocusChanged();
    }

    /// <summary>Focuses the next field of the same form, the first one after the last; false if there is no other.</summary>
    public bool FocusNext()
    {
        for (var form = FocusedField?.Parent; form is not null; form = form.Parent)
        {
            var fields = form.All().OfType<TextField>().Where(static field => field.IsShown).ToList();
            if (fields.Count < 2)
                continue;
            Focus(fields[(fields.IndexOf(_focused!) + 1) % fields.Count]);
            _focused!.SelectAll();
            return true;
        }
        return false;
    }

    public void Dispose()
    {
        Root.IsVisible = false;
        _painter.Dispose();
        Sprites.GpuSheets.Release();
    }

    internal void Report(Button released) => ButtonReleased?.Invoke(released);

    private sealed class RootNode : Node
    {
        public RootNode(NodeTree tree)
        {
            Name = "canvas";
            SetTree(tree);
            SetShown(true);
        }
    }
}
