namespace Quorvane.Skills;

/// <summary>What slows or speeds a flying object at the moment. Different effects multiply.</summary>
public sealed class SkillMovementEffects : Component
{
    private readonly List<(SkillEffectName Name, float Multiplier, double ExpiresAt)> _effects = [];
    private float _multiplier = 1;
    private double _nextExpiry = double.PositiveInfinity;

    public static SkillMovementEffects GetOrAdd(SceneObject target) =>
        target.Get<SkillMovementEffects>() ?? target.Add<SkillMovementEffects>();

    public float ScaleDeltaTime(float deltaTime)
    {
        DropExpired();
        return _multiplier * deltaTime;
    }

    /// <summary>Of one effect applied twice the stronger multiplier and the later end hold.</summary>
    public void Apply(SkillEffectName effectName, float multiplier, float duration)
    {
        if (!(duration > 0) || !float.IsFinite(duration) || !float.IsFinite(multiplier))
            return;
        DropExpired();
        multiplier = Math.Max(0, multiplier);
        var expiresAt = World.Time + duration;
        var place = _effects.FindIndex(effect => effect.Name == effectName);
        if (place < 0)
        {
            _effects.Add((effectName, multiplier, expiresAt));
        }
        else
        {
            var present = _effects[place];
            var stronger = Math.Abs(multiplier - 1) < Math.Abs(present.Multiplier - 1) ? present.Multiplier : multiplier;
            _effects[place] = (effectName, stronger, Math.Max(present.ExpiresAt, expiresAt));
        }
        Recalculate();
    }

    public void Clear()
    {
        _effects.Clear();
        Recalculate();
    }

    protected override void Deactivated() => Clear();

    private void DropExpired()
    {
        var now = World.Time;
        if (now < _nextExpiry)
            return;
        for (var i = _effects.Count - 1; i >= 0; i--)
        {
            if (now >= _effects[i].ExpiresAt)
                _effects.RemoveAt(i);
        }
        Recalculate();
    }

    private void Recalculate()
    {
        (_multiplier, _nextExpiry) = (1, double.PositiveInfinity);
        foreach (var (_, multiplier, expiresAt) in _effects)
        {
            _multiplier *= multiplier;
            _nextExpiry = Math.Min(_nextExpiry, expiresAt);
        }
    }
}
