namespace Quorvane.Skills;

/// <summary>The events of a fight that reach those of a fighter's skills that override the hook.</summary>
public enum CombatHook
{
    HitOnce,
    HitMultiple,
    DamagedOnce,
    DamagedMultiple,
    EnhanceAttack,
    EnhanceProjectile,
    CounterAttack,
    Evade,
    SkillValue,
    Attack,
    StartCasting,
    Dead,
    WaveUp,
    AddSkill,
    UseUltimate,
    AfterAttack,
    ShieldGained,
    ShieldLost,
}
