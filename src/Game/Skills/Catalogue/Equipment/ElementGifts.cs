namespace Quorvane;

// What rings and amulets add to the skill of their element.

public sealed class EQ_Fire : Passive_SubSkill;
public sealed class EQ_Ice : Passive_SubSkill;
public sealed class EQ_Lightning : Passive_SubSkill;
public sealed class EQ_Wind : Passive_SubSkill;

/// <summary>Who dies by light may leave a mine of it.</summary>
public sealed class EQ_Light : SkillController
{
    public override void Dead_PassiveEffect(Character attacker, Character target, DamageInfo damageInfo)
    {
        if (damageInfo.attribute == SkillAttribute.Light && CheckTriggerChance())
            Linked<LightMine>()?.Activate_PassiveEffect(target.Position);
    }
}

/// <summary>Whom the dark has seized is carried off to somewhere else; a boss is hurt once more instead.</summary>
public sealed class EQ_Dark : SkillController
{
    public override void Activate_PassiveEffect(Character target, DamageInfo damageInfo)
    {
        if (!target.Exists() || target.isDead)
            return;
        if (target.type == CharacterType.Monster_Boss)
        {
            damageInfo.damage *= GetSkillStat(StatType.Damage_Mult, true);
            target.Damaged(damageInfo);
        }
        else if (!target.CheckIsFixedObject())
        {
            var place = Battle!.GetRandomPointInCircle(owner.Position, GetSkillRange());
            SkillEffects.Show("CounterDark", place, target.BodyWidth);
            target.Object.Position = place;
        }
    }
}
