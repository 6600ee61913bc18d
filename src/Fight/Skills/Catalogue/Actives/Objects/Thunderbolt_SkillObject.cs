namespace Quorvane.Skills;

/// <summary>A bolt that hits its target at once and triggers its owner's lightning combinations.</summary>
public sealed class Thunderbolt_SkillObject : Skill
{
    protected override SFXType? StartSound => SFXType.Zeus;

    protected override void Activated()
    {
        base.Activated();
        // Even if the player aims at empty ground.
        if (Target is not null)
            Object.Position = Target.Position;
        SkillVisuals.Show("fx_Thunderbolt", Object.Position, Object.LocalScale.X);
        if (Target is { } target)
            Strike(target);
        FindSkill<Lightning_Wind>()?.SpawnGust(Object.Position, Damage);
    }

    private void Strike(Character target)
    {
        target.Damaged(Damage);
        FindSkill<Lightning_Light>()?.Mark(target);
        FindSkill<Lightning_Dark>()?.Curse(target);
        if (FindSkill<Fire_Lightning>() is not null)
            FindSkill<Burn>()?.BurnTarget(target);
    }
}
