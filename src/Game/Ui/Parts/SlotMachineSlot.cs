using SkiaSharp;

namespace Quorvane.Ui;

public enum SlotStopStyle { EaseOut, Overshoot, Instant }

/// <summary>One reel of a slot machine: pictures scroll down until the result stops in the middle. Runs in real time.</summary>
public sealed class SlotMachineSlot : Node
{
    private const int PicturesPerSpin = 3;
    private const float DefaultStopTime = 0.5f;

    private IReadOnlyList<string> _items = [];
    private string _result = "";
    private SlotStopStyle _style;
    private float _speed;
    private float _stopElapsed;

    /// <summary>How many pictures have passed the middle.</summary>
    private float _position;

    private int _resultIndex = int.MaxValue;

    public SlotMachineSlot() => IsClipped = true;

    /// <summary>The distance between two pictures.</summary>
    public float SlotHeight { get; init; } = 160;

    public float IconSize { get; init; } = 130;

    /// <summary>Seconds the last picture takes to stop; twice as long with overshoot.</summary>
    public float InterpolationTime { get; set; } = DefaultStopTime;

    /// <summary>Keeps spinning while this is set.</summary>
    public bool IsInfinityWait { get; set; }

    public bool IsRunning { get; private set; }

    public void Initialize(IReadOnlyList<string> items, string result, SlotStopStyle style)
    {
        (_items, _result, _style) = (items, result, style);
        (_position, _resultIndex, IsRunning) = (0, int.MaxValue, false);
    }

    /// <summary>Starts that many spins, at a speed in pictures per second; ignored while running.</summary>
    public void StartSlot(int spinCount, float speed)
    {
        if (IsRunning)
            return;
        (_speed, _stopElapsed, IsRunning) = (speed, 0, true);
        _resultIndex = (int)_position + Math.Max(1, spinCount * PicturesPerSpin);
    }

    public void ShowResultImmediately()
    {
        if (_resultIndex == int.MaxValue)
            _resultIndex = (int)_position + 1;
        (_position, IsRunning, IsInfinityWait) = (_resultIndex, false, false);
    }

    protected override void OnHidden() => IsRunning = false;

    protected override void OnStep(float seconds)
    {
        if (!IsRunning)
            return;
        if (_stopElapsed <= 0 && _position + _speed * seconds < _resultIndex - 1)
        {
            _position += _speed * seconds;
            // Keep the result one spin ahead, so the reel can run forever.
            if (IsInfinityWait && _position > _resultIndex - PicturesPerSpin)
                _resultIndex += PicturesPerSpin;
            return;
        }
        _stopElapsed += seconds;
        var duration = _style == SlotStopStyle.Overshoot ? 2 * InterpolationTime : InterpolationTime;
        var progress = _style == SlotStopStyle.Instant ? 1 : Math.Min(1, _stopElapsed / duration);
        _position = _resultIndex - 1 + Ease.At(_style == SlotStopStyle.Overshoot ? Easing.BackOut : Easing.CubicOut, progress);
        if (progress < 1)
            return;
        IsRunning = false;
        SFXManager.Instance.PlaySound(SFXType.UI_Get);
    }

    protected override void Draw(Painter painter)
    {
        if (_items.Count == 0)
            return;
        var first = (int)MathF.Floor(_position);
        for (var row = first - 1; row <= first + 2; row++)
        {
            var middle = Height / 2 + (_position - row) * SlotHeight;
            var sprite = painter.Sprites.Find(row == _resultIndex ? _result : _items[(row % _items.Count + _items.Count) % _items.Count]);
            painter.Draw(sprite, SKRect.Create((Width - IconSize) / 2, middle - IconSize / 2, IconSize, IconSize), SKColors.White);
        }
    }
}
