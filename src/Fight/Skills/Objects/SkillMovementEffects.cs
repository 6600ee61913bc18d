namespace Quorvane.Skills;

/// <summary>A flying object's current speed effects. Different effects multiply.</summary>
public struct SkillMovementEffects
{
    private List<(SkillEffectName Name, float Multiplier, double ExpiresAt)>? _effects;

    public readonly float ScaleDeltaTime(World world, float deltaTime)
    {
        if (_effects is null)
            return deltaTime;
        var speedFactor = 1f;
        foreach (var (_, multiplier, expiresAt) in _effects)
            speedFactor *= world.Time < expiresAt ? multiplier : 1;
        return speedFactor * deltaTime;
    }

    /// <summary>Reapplying an effect keeps the stronger multiplier and the later end.</summary>
    public void Apply(World world, SkillEffectName effectName, float multiplier, float duration)
    {
        if (!(duration > 0) || !float.IsFinite(duration) || !float.IsFinite(multiplier))
            return;
        var effect = (Name: effectName, Multiplier: Math.Max(0, multiplier), ExpiresAt: world.Time + duration);
        _effects ??= [];
        var index = _effects.FindIndex(existing => existing.Name == effectName);
        if (index < 0)
        {
            _effects.Add(effect);
            return;
        }
        var existing = _effects[index];
        if (world.Time < existing.ExpiresAt)
        {
            if (Math.Abs(effect.Multiplier - 1) < Math.Abs(existing.Multiplier - 1))
                effect.Multiplier = existing.Multiplier;
            effect.ExpiresAt = Math.Max(existing.ExpiresAt, effect.ExpiresAt);
        }
        _effects[index] = effect;
    }

    public readonly void Clear() => _effects?.Clear();
}
