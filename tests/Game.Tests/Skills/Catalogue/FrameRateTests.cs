namespace Quorvane.Tests.Skills.Catalogue;

public class FrameRateTests
{
    private const float Seconds = 24;

    /// <summary>Weapons that hit in flight, areas that expire, and clouds that hit repeatedly.</summary>
    [Theory]
    [InlineData(SkillName.Dagger_5)]
    [InlineData(SkillName.BurningGround)]
    [InlineData(SkillName.LightningStorm)]
    public void A_skill_hurts_as_much_at_any_frame_rate(SkillName skill)
    {
        var usual = DamageOf(skill, 60);
        Assert.All([20, 50, 144], frames => Assert.InRange(DamageOf(skill, frames) / usual, 0.95, 1.05));
    }

    private static double DamageOf(SkillName skill, int framesPerSecond)
    {
        using var fight = new SkillFight();
        fight.Hero.Stats.SetBaseStat(StatType.Weapon_AttackSpeed, 0.6f);
        fight.LearnWithParents(skill);
        for (var i = 0; i < 6; i++)
        {
            var position = Flat.Direction(i * 60) * 1.5f;
            fight.Spawn(position.X, position.Z, 1e9).Stats.SetBaseStat(StatType.MoveSpeed, 0);
        }
        fight.Run(Seconds, 1f / framesPerSecond);
        return fight.Hero.SkillDamageMeter.TotalDamage.ToDouble();
    }
}
