namespace Quorvane.Core;

public enum StatueType
{
    AttackPowerIncrease = 0,
    HealthIncrease = 1,
    DefenseIncrease = 2,
    PenetrationIncrease = 3,
    CriticalChanceIncrease = 4,
    CriticalDamageIncrease = 5,
    WeaponSkillDamageIncrease = 6,
    GeneralSkillDamageIncrease = 7,
    FireDamageIncrease = 8,
    IceDamageIncrease = 9,
    LightningDamageIncrease = 10,
    WindDamageIncrease = 11,
    LightDamageIncrease = 12,
    DarkDamageIncrease = 13,
    NormalMonsterDamageIncrease = 14,
    BossMonsterDamageIncrease = 15,
    AttackPowerAmplification = 16,
    HealthAmplification = 17,
    DefenseAmplification = 18,
    PenetrationAmplification = 19,
    WeaponAttackSpeedIncrease = 20,
    SkillCastSpeedIncrease = 21,
    SkillMultiCastChanceIncrease = 22,
    ExperienceGainIncrease = 23,
}
