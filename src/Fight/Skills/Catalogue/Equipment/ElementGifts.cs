namespace Quorvane;

// What rings and amulets add to the skill of their element.

public sealed class EQ_Fire : PassiveSubSkill;
public sealed class EQ_Ice : PassiveSubSkill;
public sealed class EQ_Lightning : PassiveSubSkill;
public sealed class EQ_Wind : PassiveSubSkill;

/// <summary>Who dies by light may leave a mine of it.</summary>
public sealed class EQ_Light : SkillController, IKills
{
    public void Killed(Character target, DamageInfo damage)
    {
        if (damage.Attribute == SkillAttribute.Light && CheckTriggerChance())
            Owned<LightMine>()?.Lay(target.Position);
    }
}

/// <summary>Whom the dark has seized is carried off to somewhere else; a boss is hurt once more instead.</summary>
public sealed class EQ_Dark : SkillController
{
    public void CarryOff(Character target, DamageInfo damageInfo)
    {
        if (!target.Exists() || target.IsDead)
            return;
        if (target.Type == CharacterType.Monster_Boss)
        {
            damageInfo.Damage *= GetSkillStat(StatType.Damage_Mult, true);
            target.Damaged(damageInfo);
        }
        else if (!target.CheckIsFixedObject())
        {
            var place = Battle!.GetRandomPointInCircle(Owner.Position, GetSkillRange());
            SkillEffects.Show("CounterDark", place, target.BodyWidth);
            target.Object.Position = place;
        }
    }
}
