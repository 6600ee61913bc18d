namespace Quorvane.Skills;

/// <summary>A bolt that strikes its target at once, and sets off whatever its owner has combined with lightning.</summary>
public sealed class Thunderbolt_SkillObject : Skill
{
    protected override void InitSkillValues() => SkillSize = SizeAt(0);

    protected override void Activated()
    {
        base.Activated();
        // Also when the player points at empty ground.
        if (Target is not null)
            Object.Position = Target.Position;
        SkillEffects.Show("fx_Thunderbolt", Object.Position, Object.LocalScale.X);
        PlaySound(SFXType.Zeus);
        if (Target is { } struck)
            Strike(struck);
        Owned<Lightning_Wind>()?.Gust(Object.Position, Damage);
    }

    private void Strike(Character struck)
    {
        struck.Damaged(Damage);
        Owned<Lightning_Light>()?.Mark(struck);
        Owned<Lightning_Dark>()?.Curse(struck);
        if (Owned<Fire_Lightning>() is not null)
            Owned<Burn>()?.BurnTarget(struck);
    }
}
