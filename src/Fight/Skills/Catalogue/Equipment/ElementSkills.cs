namespace Quorvane;

// Element skill upgrades from rings and amulets.

public sealed class EQ_Fire : PassiveSubSkill;
public sealed class EQ_Ice : PassiveSubSkill;
public sealed class EQ_Lightning : PassiveSubSkill;
public sealed class EQ_Wind : PassiveSubSkill;

/// <summary>Enemies killed by light may leave a mine.</summary>
public sealed class EQ_Light : SkillController, IKills
{
    public void Killed(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Light && CheckTriggerChance())
            FindSkill<LightMine>()?.Lay(target.Position);
    }
}

/// <summary>Teleports enemies that <c>CounterDark</c> hits; a boss takes extra damage instead.</summary>
public sealed class EQ_Dark : SkillController
{
    public void TeleportAway(Character target, DamageInfo hit)
    {
        if (!target.Exists() || target.IsDead)
            return;
        if (target.Type == CharacterType.Monster_Boss)
        {
            hit.Damage *= OwnStat(StatType.Damage_Mult);
            target.Damaged(hit);
        }
        else if (!target.CheckIsFixedObject())
        {
            target.Teleport(Battle!.GetRandomPointInCircle(Owner.Position, GetSkillRange()));
            SkillVisuals.Show("CounterDark", target.Position, target.BodyWidth);
        }
    }
}
