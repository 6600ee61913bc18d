namespace Quorvane.Skills;

/// <summary>A flying object's current speed effects. Different effects multiply.</summary>
public struct SkillMovementEffects
{
    private List<(SkillEffectName Name, float Multiplier, double ExpiresAt)>? _effects;

    public readonly float ScaleDeltaTime(World world, float deltaTime)
    {
        if (_effects is null)
            return deltaTime;
        var pace = 1f;
        foreach (var (_, multiplier, expiresAt) in _effects)
            pace *= world.Time < expiresAt ? multiplier : 1;
        return pace * deltaTime;
    }

    /// <summary>Reapplying an effect keeps the stronger multiplier and the later end.</summary>
    public void Apply(World world, SkillEffectName effectName, float multiplier, float duration)
    {
        if (!(duration > 0) || !float.IsFinite(duration) || !float.IsFinite(multiplier))
            return;
        var effect = (Name: effectName, Multiplier: Math.Max(0, multiplier), ExpiresAt: world.Time + duration);
        _effects ??= [];
        var place = _effects.FindIndex(present => present.Name == effectName);
        if (place < 0)
        {
            _effects.Add(effect);
            return;
        }
        var present = _effects[place];
        if (world.Time < present.ExpiresAt)
        {
            if (Math.Abs(effect.Multiplier - 1) < Math.Abs(present.Multiplier - 1))
                effect.Multiplier = present.Multiplier;
            effect.ExpiresAt = Math.Max(present.ExpiresAt, effect.ExpiresAt);
        }
        _effects[place] = effect;
    }

    public readonly void Clear() => _effects?.Clear();
}
