namespace Quorvane.Tests.Skills.Catalogue;

public class WeaponTests
{
    [Fact]
    public void The_sword_cuts_everyone_before_it_and_comes_back()
    {
        using var fight = new SkillFight(SkillName.Sword);
        var (target, beside, behind) = (fight.Spawn(0, 3), fight.Spawn(0.6f, 3.3f), fight.Spawn(0, -5));

        fight.Run(0.9f);

        Assert.True(target.stats.currentHP < 100000);
        Assert.True(beside.stats.currentHP < 100000);
        Assert.Equal(100000, behind.stats.currentHP);
        Assert.Equal(1, Flat.Distance(fight.Hero.weaponSkill!.weapons[0].Object.Position, fight.Hero.Position), 0.2f);
    }
}
