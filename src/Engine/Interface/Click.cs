using System.Numerics;

namespace Engine.Interface;

/// <summary>
/// The last click on a button. Quick ones that follow at its place were meant for the same button, not for what has come up there.
/// A key has no place, and may have met no button at all.
/// </summary>
internal sealed class Click(Button? button, Vector2? place, double time)
{
    /// <summary>Seconds in which nobody has seen what a click has changed.</summary>
    private const float Unseen = 0.5f;

    /// <summary>Whoever still clicks after so many seconds has seen it and wants to go on.</summary>
    private const float GracePeriod = 1;

    private readonly Node? _parent = button?.Parent;
    private readonly double _begunAt = time;
    private readonly float _unseen = button?.Echo ?? Unseen;
    private double _lastAt = time;

    public bool MeansAnother(Button hit, Vector2? at, double now)
    {
        if (hit == button || now >= _lastAt + _unseen || now >= _begunAt + GracePeriod || IsNext(hit)
            || place is { } clicked && Vector2.Distance(at!.Value, clicked) >= Touch.DragThreshold)
            return false;
        _lastAt = now;
        return true;
    }

    /// <summary>
    /// The same button may have been made anew; and below one that has gone there may be another that does the same, or
    /// the next popup to close.
    /// </summary>
    private bool IsNext(Button hit) => button is not null && (hit.ShownAt < _begunAt
        ? hit.Name == button.Name || hit.Clicked == button.Clicked
        : hit.Name == button.Name && button.Parent is null && hit.Parent == _parent);
}
