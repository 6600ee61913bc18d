using System.Numerics;

namespace Engine.Interface;

/// <summary>
/// The last click on a button. Quick clicks after it at the same position were meant for that button, not for what has appeared
/// there. A key press has no position, and may have hit no button.
/// </summary>
internal sealed class Click(Button? button, Vector2? position, double time)
{
    /// <summary>Seconds before a player can react to what a click changed.</summary>
    private const float DefaultReactionTime = 0.5f;

    /// <summary>After this many seconds, further clicks are deliberate.</summary>
    private const float GracePeriod = 1;

    private readonly Node? _parent = button?.Parent;
    private readonly double _begunAt = time;
    private readonly float _reactionTime = button?.ReactionTime ?? DefaultReactionTime;
    private double _lastClickAt = time;

    public bool Swallows(Button hit, Vector2? hitPosition, double now)
    {
        if (hit == button || now >= _lastClickAt + _reactionTime || now >= _begunAt + GracePeriod || IsEquivalent(hit)
            || position is { } clicked && Vector2.Distance(hitPosition!.Value, clicked) >= Touch.DragThreshold)
            return false;
        _lastClickAt = now;
        return true;
    }

    /// <summary>The same button may have been recreated, or one below it may do the same thing, such as closing the next popup.</summary>
    private bool IsEquivalent(Button hit) => button is not null && (hit.ShownAt < _begunAt
        ? hit.Name == button.Name || hit.Clicked == button.Clicked
        : hit.Name == button.Name && button.Parent is null && hit.Parent == _parent);
}
