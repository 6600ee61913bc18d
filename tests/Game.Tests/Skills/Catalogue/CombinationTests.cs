namespace Quorvane.Tests.Skills.Catalogue;

public class CombinationTests
{
    [Fact]
    public void Lightning_hits_frozen_enemies_harder_than_chilled_ones()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (joined, chill, enemy) = ((Ice_Lightning)fight.Learn(SkillName.Ice_Lightning), (Chill)fight.Learn(SkillName.Chill), fight.Spawn(0, 5));
        var bolt = fight.CreateHit(1);
        bolt.Attribute = SkillAttribute.Lightning;
        var perStack = joined.OwnStat(StatType.TakenDamage);

        Assert.Equal(0, joined.DamageBonusAgainst(enemy, bolt));
        chill.SetEffect(enemy, 2);
        Assert.Equal(2 * perStack, joined.DamageBonusAgainst(enemy, bolt), 0.001f);
        chill.SetEffect(enemy, 10);
        Assert.Equal(5 * perStack, joined.DamageBonusAgainst(enemy, bolt), 0.001f);
        Assert.Equal(0, joined.DamageBonusAgainst(enemy, fight.CreateHit(1)));
    }

    [Fact]
    public void Beams_of_fire_replace_the_casts_of_judgment()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Spawn(0, 5);
        var judgment = fight.Learn(SkillName.JudgmentOfLight);
        fight.Learn(SkillName.Fire_Light);

        fight.Run(1);

        Assert.True(judgment.RemainCooltime > 0);
        Assert.Empty(judgment.EnumerateAllSkillObjects());
        Assert.Contains(fight.World.Objects, found => found is { IsActive: true } && found.Get<Fire_Light_Projectile>() is not null);
    }

    [Fact]
    public void Beams_of_fire_keep_the_extra_size_and_casts_of_judgment()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Spawn(0, 5, 1e9);
        fight.Learn(SkillName.SecondWind);
        var judgment = fight.Learn(SkillName.JudgmentOfLight);
        fight.Hero.Stats.SetModifierStat(SkillName.JudgmentOfLight, StatType.AllSkillSize, 1);
        fight.Learn(SkillName.Fire_Light);

        fight.Run(1);

        var beams = fight.World.Objects.Where(static found => found is { IsActive: true } && found.Get<Fire_Light_Projectile>() is not null).ToList();
        Assert.Equal(judgment.CastSummary!.Count, beams.Count);
        Assert.All(beams, beam => Assert.Equal(judgment.GetSkillSize(0).X, beam.LocalScale.X));
    }

    /// <summary>Otherwise hitting more often would add no damage.</summary>
    [Fact]
    public void Beams_of_fire_hit_as_hard_when_they_hit_more_often()
    {
        Assert.Equal(StrengthOfBeam(0), StrengthOfBeam(-0.5f));

        static BigNumber StrengthOfBeam(float intervalChange)
        {
            using var fight = new SkillFight();
            fight.Hero.Stats.SetBaseStat(StatType.DamageInterval_Mult, intervalChange);
            fight.Spawn(0, 5);
            fight.Learn(SkillName.JudgmentOfLight);
            fight.Learn(SkillName.Fire_Light);
            fight.Run(0.5f);
            return fight.World.Objects.Select(static found => found.Get<Fire_Light_Projectile>()).OfType<Skill>().First().Damage.Damage;
        }
    }

    /// <summary>As hard as a still beam hurts those who stay in it, as its text says.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-0.2f)]
    public void Beams_of_fire_that_turn_strike_everybody_once(float intervalChange)
    {
        using var fight = new SkillFight();
        fight.Hero.Stats.SetBaseStat(StatType.DamageInterval_Mult, intervalChange);
        for (var i = 0; i < 8; i++)
            fight.Spawn(5 * MathF.Sin(i), 5 * MathF.Cos(i), 1e9);
        var judgment = fight.Learn(SkillName.JudgmentOfLight);
        fight.Learn(SkillName.Wind_Light);
        var shown = fight.Learn(SkillName.Fire_Light).ShownValues;

        fight.Run(3);

        var whole = 8 * judgment.GetSkillCount() * shown[0].Value * shown[1].Value;
        Assert.Equal(whole, fight.Hero.SkillDamageMeter.DamageMeter[nameof(SkillName.Fire_Light)].ToFloat(), 0.01f * whole);
    }

    [Fact]
    public void Ill_winds_curse_enemies_without_a_curse()
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(0, 5);
        fight.Learn(SkillName.CurseOfExplosion);

        ((Wind_Dark)fight.Learn(SkillName.Wind_Dark)).CurseTarget(enemy);

        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion));
    }

    [Fact]
    public void Three_elements_shorten_every_cooldown_once_every_three_seconds()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (resonance, meteor) = ((ElementalResonance)fight.Learn(SkillName.ElementalResonance), fight.Learn(SkillName.Meteor));
        for (var i = 0; i < 2; i++)
        {
            meteor.SetRemainCooltime(10);

            foreach (var skill in (SkillName[])[SkillName.Firebolt, SkillName.IceSpike, SkillName.FrostWave, SkillName.Tornado, SkillName.DarkOrb])
                resonance.AttackStarts(fight.RowOf(skill));

            Assert.Equal(10 * (1 - resonance.OwnStat(StatType.Skill_AttackSpeed)), meteor.RemainCooltime, 0.001f);
            fight.Run(3.1f);
        }
    }

    [Fact]
    public void Gusts_from_thunderbolts_call_no_further_thunderbolts_in_a_crowd()
    {
        using var fight = new SkillFight();
        var electrocute = (Electrocute)fight.Learn(SkillName.Electrocute);
        fight.Learn(SkillName.Lightning_Wind);
        for (var i = 0; i < 40; i++)
            fight.Spawn(i % 7 * 0.2f, 5 + i / 7 * 0.2f);

        for (var i = 0; i < 8; i++)
            electrocute.ThunderBolt(fight.Battle.Enemies[i]);
        fight.Run(3);

        Assert.True(electrocute.EnumerateAllSkillObjects().Count() <= 16);
    }
}
