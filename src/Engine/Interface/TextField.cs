using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Engine.Graphics;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>One line of text typed by the player. A touch focuses it; the window passes in text and keys.</summary>
public class TextField : Label
{
    private const double DoubleClickSeconds = 0.4;

    /// <summary>How far the caret stays clear of a hint's first letter.</summary>
    private const float CaretGap = 8;

    private string _value = "";
    private string _composition = "";
    private string _hint = "";
    private bool _isPassword;
    private int _caret;
    private double _caretShownAt;
    private double _pressedAt = double.NegativeInfinity;

    /// <summary>The whole text is selected: the next input replaces it.</summary>
    private bool _isSelected;

    public TextField(TextStyle style) : base(style) => (HasMarkup, Align) = (false, TextAlign.Left);

    /// <summary>Shown in <see cref="HintColor"/> while the field is empty.</summary>
    public string Hint
    {
        get => _hint;
        set
        {
            _hint = value;
            UpdateText();
        }
    }

    public SKColor HintColor { get; set; } = SKColors.Gray;

    /// <summary>Shows a dot for each letter.</summary>
    public bool IsPassword
    {
        get => _isPassword;
        set
        {
            _isPassword = value;
            UpdateText();
        }
    }

    public int MaxLength { get; set; } = 64;

    /// <summary>How far outside the field a touch still counts, such as up to the edge of the frame around it.</summary>
    public Insets TouchMargin { get; set; }

    public event Action<string>? Changed;

    /// <summary>What Enter does here; if null, the key is left to the caller.</summary>
    public Action? Submitted { get; set; }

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

    /// <summary>Without spaces around it, and with ordinary letters, digits and spaces for the wide ones that East Asian input methods also type.</summary>
    public string PlainValue => Regex.Replace(_value, "[\u3000！-～]", static wide => wide.Value.Normalize(NormalizationForm.FormKC)).Trim();

    public bool IsFocused => Tree?.FocusedField == this;

    /// <summary>The caret's position on the canvas, beside which input methods open their list.</summary>
    private SKRect CaretRect
    {
        get
        {
            var (position, height) = Layout.CaretAt(_caret + _composition.Length);
            var corner = ToCanvas(position + OriginOf(Layout));
            return SKRect.Create(corner.X, corner.Y, 4, height);
        }
    }

    public void SetQuietly(string value)
    {
        _value = Truncate(value, MaxLength);
        _caret = _value.Length;
        _isSelected = false;
        UpdateText();
    }

    /// <summary>Takes text from the keyboard, the input method or the clipboard.</summary>
    public void Type(string text)
    {
        _composition = "";
        // Words copied from a PDF contain U+FFFE where they were hyphenated.
        var clean = string.Concat(text.Where(letter => !char.IsControl(letter) && letter != '\uFFFE'));
        var oldValue = _isSelected ? "" : _value;
        var typed = Truncate(clean, MaxLength - new StringInfo(oldValue).LengthInTextElements);
        _caret = Math.Min(_caret, oldValue.Length);
        var value = oldValue.Insert(_caret, typed);
        _caret += typed.Length;
        Accept(value);
    }

    /// <summary>Takes an input method's unfinished text: shown at the caret, but not part of the value.</summary>
    public void Compose(string text)
    {
        if (_composition == text)
            return;
        if (_isSelected)
            Erase();
        _composition = text;
        UpdateText();
        StartTyping();
    }

    /// <summary>Makes the unfinished text part of the value, and returns it.</summary>
    public string AcceptComposition()
    {
        var text = _composition;
        if (text.Length > 0)
            Type(text);
        return text;
    }

    internal void StartTyping() => Tree?.Device?.StartTyping(CaretRect);

    /// <summary>False for a key that is meant for the screen instead.</summary>
    public bool HandleKey(KeyPress press)
    {
        _caretShownAt = Tree?.World.RealTime ?? 0;
        // On some systems, keys that the input method uses get here, too. Backspace takes back a part of the letter.
        if (_composition.Length > 0)
            return true;
        switch (press.Key)
        {
            case Key.V when press.WithCommand:
                Type(Tree?.Device?.Clipboard ?? "");
                break;
            case Key.C or Key.X when press.WithCommand && !IsPassword && Tree?.Device is { } device:
                device.Clipboard = _value;
                if (press.Key == Key.X)
                    Erase();
                break;
            case Key.A when press.WithCommand:
                SelectAll();
                break;
            case Key.Backspace or Key.Delete when _isSelected:
                Erase();
                break;
            case Key.Left:
                MoveTo(IndexBefore(_caret));
                break;
            case Key.Right:
                MoveTo(IndexAfter(_caret));
                break;
            case Key.Home:
                MoveTo(0);
                break;
            case Key.End:
                MoveTo(_value.Length);
                break;
            case Key.Backspace when _caret > 0:
                var start = IndexBefore(_caret);
                var shorter = _value.Remove(start, _caret - start);
                _caret = start;
                Accept(shorter);
                break;
            case Key.Delete when _caret < _value.Length:
                Accept(_value.Remove(_caret, IndexAfter(_caret) - _caret));
                break;
            case Key.Tab:
                Tree?.FocusNext();
                break;
            case Key.Enter when Submitted is not null:
                Submitted();
                break;
            case Key.Enter or Key.Escape:
                return false;
        }
        return true;
    }

    protected override void Draw(Painter painter)
    {
        painter.Clip(new SKRect(-CaretGap, 0, Width, Height));
        var (position, height) = Layout.CaretAt(_caret + _composition.Length);
        position += OriginOf(Layout);
        if (_isSelected)
            painter.Canvas.DrawRoundRect(0, position.Y, position.X, height, 6, 6, painter.PaintFor(Style.Color.WithAlpha(70)));
        base.Draw(painter);
        if (!IsFocused || _isSelected || (Tree!.World.RealTime - _caretShownAt) % 1 > 0.5)
            return;
        var gap = _value.Length == 0 && _composition.Length == 0 ? CaretGap : 2;
        painter.Canvas.DrawRoundRect(position.X - gap, position.Y + height * 0.12f, 4, height * 0.76f, 2, 2, painter.PaintFor(Style.Color));
    }

    internal override bool Catches(System.Numerics.Vector2 point) =>
        point.X >= -TouchMargin.Left && point.Y >= -TouchMargin.Top && point.X < Width + TouchMargin.Right && point.Y < Height + TouchMargin.Bottom;

    internal override void OnPressed(Touch touch)
    {
        if (_value.Length > 0)
            _caret = CharacterStart(Layout.CharacterAt(FromCanvas(touch.Position).X));
        _isSelected = false;
        _caretShownAt = Tree!.World.RealTime;
        if (_caretShownAt - _pressedAt < DoubleClickSeconds)
            SelectAll();
        _pressedAt = _caretShownAt;
    }

    internal void OnFocusChanged()
    {
        _composition = "";
        _isSelected = false;
        _caretShownAt = Tree?.World.RealTime ?? 0;
        UpdateText();
    }

    private void MoveTo(int index) => (_caret, _isSelected) = (index, false);

    /// <summary>Selects all, so that typing replaces it.</summary>
    public void SelectAll() => (_isSelected, _caret) = (_value.Length > 0, _value.Length);

    private void Erase()
    {
        _caret = 0;
        Accept("");
    }

    private void Accept(string value)
    {
        _isSelected = false;
        var isNew = value != _value;
        _value = value;
        UpdateText();
        if (isNew)
            Changed?.Invoke(value);
    }

    private void UpdateText()
    {
        var text = _value.Insert(_caret, _composition);
        var isHint = text.Length == 0;
        Color = isHint ? HintColor : null;
        Text = isHint ? _hint : IsPassword ? new string('●', text.Length) : text;
    }

    /// <summary>The start of the character at that index; many take several code units.</summary>
    private int CharacterStart(int index) => index >= _value.Length ? _value.Length : IndexBefore(index + 1);

    private int IndexBefore(int index) => index <= 0 ? 0 : StringInfo.ParseCombiningCharacters(_value).LastOrDefault(start => start < index);

    private int IndexAfter(int index) => index >= _value.Length ? _value.Length : index + StringInfo.GetNextTextElementLength(_value, index);

    private static string Truncate(string value, int maxLength)
    {
        var starts = StringInfo.ParseCombiningCharacters(value);
        return starts.Length <= maxLength ? value : value[..starts[Math.Max(0, maxLength)]];
    }
}
