using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>
/// Everything that lies on the canvas: lays out, takes touches and keys, and is drawn, with or without a window.
/// Call <see cref="Step"/> after the world's step.
/// </summary>
public sealed class ViewTree : IDisposable
{
    public static readonly Vector2 CanvasSize = new(1080, 1920);

    private readonly Painter _painter;
    private Matrix3x2 _view = Matrix3x2.Identity;
    private TextField? _focused;

    public ViewTree(World world, SpriteStore sprites, FontSet fonts)
    {
        (World, Sprites, Fonts) = (world, sprites, fonts);
        _painter = new Painter(sprites);
        Pointer = new Pointer(this);
        Root = new RootNode(this);
    }

    public World World { get; }
    public SpriteStore Sprites { get; }
    public FontSet Fonts { get; private set; }
    public Pointer Pointer { get; }
    public Node Root { get; }

    /// <summary>The field that typed text goes to.</summary>
    public TextField? FocusedField => _focused is { IsShown: true } ? _focused : null;

    /// <summary>Called when a text field gains or loses the keyboard, so that the window can open its input method.</summary>
    public event Action? FocusChanged;

    /// <summary>Called on every release of a button, clicked or refused; the click sound hangs on it.</summary>
    public event Action<Button>? ButtonReleased;

    internal bool IsLayoutDue { get; set; } = true;

    /// <summary>Lets the frame's time pass, which the world has just stepped.</summary>
    public void Step()
    {
        Root.Step(World.RealDeltaTime);
        Root.Refresh(false);
        LayOut();
    }

    /// <summary>Brings every bound value up to date without letting time pass.</summary>
    public void Refresh()
    {
        Root.Refresh(false);
        LayOut();
    }

    /// <summary>After a change of language: forms every text anew, with that language's fonts.</summary>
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
        // A grid may find out while it is placed how many columns fit, and then wants another height.
        for (var round = 0; IsLayoutDue && round < 3; round++)
        {
            IsLayoutDue = false;
            Root.Arrange(SKRect.Create(0, 0, CanvasSize.X, CanvasSize.Y));
        }
    }

    /// <summary>Draws onto a surface of that many pixels: one scale for both axes, centred.</summary>
    public void Draw(SKCanvas canvas, int width, int height)
    {
        LayOut();
        Fit(width, height);
        _painter.Begin(canvas, _view);
        Root.Render(_painter);
        _painter.End();
    }

    /// <summary>A pixel of the surface last drawn on, in canvas units.</summary>
    public Vector2 ToCanvas(Vector2 pixel) => Matrix3x2.Invert(_view, out var inverse) ? Vector2.Transform(pixel, inverse) : pixel;

    public Vector2 ToPixels(Vector2 place) => Vector2.Transform(place, _view);

    /// <summary>Gives the keyboard to a field, or with null takes it away.</summary>
    public void Focus(TextField? field)
    {
        if (_focused == field)
            return;
        var left = _focused;
        _focused = field;
        left?.OnFocused(false);
        field?.OnFocused(true);
        FocusChanged?.Invoke();
    }

    public void Dispose()
    {
        Root.IsVisible = false;
        _painter.Dispose();
    }

    internal void Report(Button released) => ButtonReleased?.Invoke(released);

    private void Fit(int width, int height)
    {
        var scale = Math.Min(width / CanvasSize.X, height / CanvasSize.Y);
        _view = Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateTranslation((new Vector2(width, height) - CanvasSize * scale) / 2);
    }

    private sealed class RootNode : Node
    {
        public RootNode(ViewTree tree)
        {
            Name = "canvas";
            SetTree(tree);
            SetShown(true);
        }
    }
}
