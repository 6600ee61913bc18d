namespace Quorvane.Combat;

/// <summary>A monster that resists some hits and is weak to others.</summary>
public abstract class ResistantMonster(SkillAttribute element, params (SkillName Source, StatType Stat, float Value)[] resists) : Monster
{
    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        MonsterAttackAttribute = element;
        foreach (var (source, stat, value) in resists)
            Stats.SetSkillStat(source, stat, value);
    }
}

public sealed class MonsterHeavyInfantry() : ResistantMonster(
    SkillAttribute.None,
    (SkillName.Monster_PhysicsResist, StatType.Physics_Resist, 0.5f),
    (SkillName.Monster_ElementalResist, StatType.Elemental_Resist, -0.5f));

public sealed class MonsterMage() : ResistantMonster(
    SkillAttribute.None,
    (SkillName.Monster_PhysicsResist, StatType.Physics_Resist, -0.5f),
    (SkillName.Monster_ElementalResist, StatType.Elemental_Resist, 0.5f));

public sealed class MonsterCourtWizardFire() : ResistantMonster(
    SkillAttribute.Fire,
    (SkillName.Monster_FireResist, StatType.Fire_AttributeResist, 1),
    (SkillName.Monster_IceResist, StatType.Ice_AttributeResist, -0.5f));

public sealed class MonsterCourtWizardIce() : ResistantMonster(
    SkillAttribute.Ice,
    (SkillName.Monster_IceResist, StatType.Ice_AttributeResist, 1),
    (SkillName.Monster_LightningResist, StatType.Lightning_AttributeResist, -0.5f));

public sealed class MonsterSharpShooter() : ResistantMonster(
    SkillAttribute.Wind,
    (SkillName.Monster_WindResist, StatType.Wind_AttributeResist, 1),
    (SkillName.Monster_FireResist, StatType.Fire_AttributeResist, -0.5f));
