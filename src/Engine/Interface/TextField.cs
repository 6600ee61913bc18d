using System.Globalization;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>One line of text that the player types. Focus comes with a touch; the window hands in text and keys.</summary>
public class TextField : Label
{
    private string _value = "";
    private string _composition = "";
    private string _hint = "";
    private int _caret;
    private double _caretSince;

    public TextField(TextStyle style) : base(style) => (IsClipped, HasMarks, Align) = (true, false, TextAlign.Left);

    /// <summary>Shown, in a weaker colour, while nothing is typed.</summary>
    public string Hint
    {
        get => _hint;
        set
        {
            _hint = value;
            Show();
        }
    }

    public SKColor HintColour { get; set; } = SKColors.Gray;
    public bool IsPassword { get; set; }
    public int Longest { get; set; } = 64;

    public event Action<string>? Changed;

    /// <summary>Enter was pressed or the field lost the keyboard.</summary>
    public event Action<string>? Ended;

    public string Value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            SetQuietly(value);
            Changed?.Invoke(_value);
        }
    }

    public bool IsFocused => Tree?.FocusedField == this;

    /// <summary>The caret's place on the canvas, beside which input methods open their list.</summary>
    private SKRect CaretRect
    {
        get
        {
            var (place, height) = Layout.CaretAt(_caret + _composition.Length);
            var corner = ToCanvas(place + PlaceOf(Layout));
            return SKRect.Create(corner.X, corner.Y, 4, height);
        }
    }

    public void SetQuietly(string value)
    {
        _value = Cut(value, Longest);
        _caret = _value.Length;
        Show();
    }

    /// <summary>Text that the keyboard, the input method or the clipboard delivers.</summary>
    public void Type(string text)
    {
        _composition = "";
        var clean = string.Concat(text.Where(letter => !char.IsControl(letter)));
        var typed = Cut(clean, Longest - new StringInfo(_value).LengthInTextElements);
        var value = _value.Insert(_caret, typed);
        _caret += typed.Length;
        Accept(value);
    }

    /// <summary>What an input method has not finished yet; shown at the caret but not part of the value.</summary>
    public void Compose(string text)
    {
        if (_composition == text)
            return;
        _composition = text;
        Show();
        Tree?.Device?.StartTyping(CaretRect);
    }

    public void Press(KeyPress press)
    {
        switch (press.Key)
        {
            case Key.V when press.WithControl:
                Type(Tree?.Device?.Clipboard ?? "");
                break;
            case Key.C when press.WithControl && !IsPassword && Tree?.Device is { } device:
                device.Clipboard = _value;
                break;
            case Key.Left:
                _caret = Before(_caret);
                break;
            case Key.Right:
                _caret = After(_caret);
                break;
            case Key.Home:
                _caret = 0;
                break;
            case Key.End:
                _caret = _value.Length;
                break;
            case Key.Backspace when _caret > 0:
                var start = Before(_caret);
                var shorter = _value.Remove(start, _caret - start);
                _caret = start;
                Accept(shorter);
                break;
            case Key.Delete when _caret < _value.Length:
                Accept(_value.Remove(_caret, After(_caret) - _caret));
                break;
            case Key.Enter or Key.Escape:
                Tree?.Focus(null);
                break;
        }
        _caretSince = Tree?.World.RealTime ?? 0;
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (!IsFocused || (Tree!.World.RealTime - _caretSince) % 1 > 0.5)
            return;
        var (place, height) = Layout.CaretAt(_caret + _composition.Length);
        place += PlaceOf(Layout);
        painter.Canvas.DrawRoundRect(place.X - 2, place.Y + height * 0.12f, 4, height * 0.76f, 2, 2, painter.Paint(Style.Colour));
    }

    internal override bool Catches(System.Numerics.Vector2 point) => IsInside(point);

    internal override void OnPressed(Touch touch)
    {
        if (_value.Length > 0)
            _caret = StartAt(Layout.CharacterAt(FromCanvas(touch.Place).X));
        _caretSince = Tree!.World.RealTime;
    }

    internal void OnFocused(bool isFocused)
    {
        _composition = "";
        _caretSince = Tree?.World.RealTime ?? 0;
        Show();
        if (isFocused)
            Tree!.Device?.StartTyping(CaretRect);
        else
            Ended?.Invoke(_value);
    }

    private void Accept(string value)
    {
        var isNew = value != _value;
        _value = value;
        Show();
        if (isNew)
            Changed?.Invoke(value);
    }

    private void Show()
    {
        var text = _value.Insert(_caret, _composition);
        var isHint = text.Length == 0;
        Colour = isHint ? HintColour : null;
        Text = isHint ? _hint : IsPassword ? new string('●', text.Length) : text;
    }

    /// <summary>Where the character begins that lies there; many consist of several parts.</summary>
    private int StartAt(int at) => at >= _value.Length ? _value.Length : Before(at + 1);

    private int Before(int at) => at <= 0 ? 0 : StringInfo.ParseCombiningCharacters(_value).LastOrDefault(start => start < at);

    private int After(int at) => at >= _value.Length ? _value.Length : at + StringInfo.GetNextTextElementLength(_value, at);

    private static string Cut(string value, int longest)
    {
        var starts = StringInfo.ParseCombiningCharacters(value);
        return starts.Length <= longest ? value : value[..starts[Math.Max(0, longest)]];
    }
}
