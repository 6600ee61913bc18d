using SkiaSharp;

namespace Quorvane.Ui;

public enum SlotStopStyle { EaseOut, Overshoot, Instant }

/// <summary>One reel of a slot machine: pictures scroll down until the result stops in the middle. Runs in real time.</summary>
public sealed class SlotMachineSlot : Node
{
    private const int PicturesPerTurn = 3;
    private const float DefaultStop = 0.5f;

    private IReadOnlyList<string> _items = [];
    private string _result = "";
    private SlotStopStyle _style;
    private float _speed;
    private float _stopTime;

    /// <summary>How many pictures have passed the middle.</summary>
    private float _at;

    /// <summary>The index of the result among them.</summary>
    private int _end = int.MaxValue;

    public SlotMachineSlot() => IsClipped = true;

    /// <summary>The distance between two pictures.</summary>
    public float SlotHeight { get; init; } = 160;

    public float IconSize { get; init; } = 130;

    /// <summary>Seconds the last picture takes to stop; twice as long with overshoot.</summary>
    public float InterpolationTime { get; set; } = DefaultStop;

    /// <summary>Keeps spinning while this is set.</summary>
    public bool IsInfinityWait { get; set; }

    public bool IsRunning { get; private set; }

    public void Initialize(IReadOnlyList<string> items, string result, SlotStopStyle style)
    {
        (_items, _result, _style) = (items, result, style);
        (_at, _end, IsRunning) = (0, int.MaxValue, false);
    }

    /// <summary>Spins for some turns, at a speed in pictures per second; ignored while running.</summary>
    public void StartSlot(int spinCount, float speed)
    {
        if (IsRunning)
            return;
        (_speed, _stopTime, IsRunning) = (speed, 0, true);
        _end = (int)_at + Math.Max(1, spinCount * PicturesPerTurn);
    }

    public void ShowResultImmediately()
    {
        if (_end == int.MaxValue)
            _end = (int)_at + 1;
        (_at, IsRunning, IsInfinityWait) = (_end, false, false);
    }

    protected override void OnHidden() => IsRunning = false;

    protected override void OnStep(float seconds)
    {
        if (!IsRunning)
            return;
        if (_stopTime <= 0 && _at + _speed * seconds < _end - 1)
        {
            _at += _speed * seconds;
            // Keep the result one turn ahead, so the reel can spin for ever.
            if (IsInfinityWait && _at > _end - PicturesPerTurn)
                _end += PicturesPerTurn;
            return;
        }
        _stopTime += seconds;
        var length = _style == SlotStopStyle.Overshoot ? 2 * InterpolationTime : InterpolationTime;
        var way = _style == SlotStopStyle.Instant ? 1 : Math.Min(1, _stopTime / length);
        _at = _end - 1 + Ease.At(_style == SlotStopStyle.Overshoot ? Easing.BackOut : Easing.CubicOut, way);
        if (way < 1)
            return;
        IsRunning = false;
        SFXManager.Instance.PlaySound(SFXType.UI_Get);
    }

    protected override void Draw(Painter painter)
    {
        if (_items.Count == 0)
            return;
        var first = (int)MathF.Floor(_at);
        for (var row = first - 1; row <= first + 2; row++)
        {
            var middle = Height / 2 + (_at - row) * SlotHeight;
            var sprite = painter.Sprites.Find(row == _end ? _result : _items[(row % _items.Count + _items.Count) % _items.Count]);
            painter.Draw(sprite, SKRect.Create((Width - IconSize) / 2, middle - IconSize / 2, IconSize, IconSize), SKColors.White);
        }
    }
}
