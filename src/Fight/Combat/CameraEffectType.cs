namespace Quorvane.Combat;

public enum CameraEffectType
{
    None = -1,
    LightHit = 0,
    CriticalHit = 1,
    HeavyImpact = 2,
    Explosion = 3,
    Lightning = 4,
    BigSkill = 5,
    MassKill = 6,
    BossIntro = 7,
    PlayerHit = 8,
    Danger = 9,
    FocusOnly = 10,
    LookTargetStart = 11,
    LookTargetStop = 12,
    ZoomInOnly = 13,
    ZoomOutOnly = 14,
}
