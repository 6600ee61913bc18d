namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>Every skill that a hero can have, by itself in a small fight.</summary>
public class EverySkillTests
{
    public static IEnumerable<object[]> Skills
    {
        get
        {
            using var session = new Session(new World());
            return [.. new SkillManager().GetAllSkills().Values
                .Where(skill => !skill.SkillKey.ToString().StartsWith("Monster_", StringComparison.Ordinal))
                .Select(skill => new object[] { skill.SkillKey })];
        }
    }

    [Theory]
    [MemberData(nameof(Skills))]
    public void It_works_without_a_fault_and_leaves_nothing_behind(SkillName skill)
    {
        using var fight = new SkillFight(WeaponOf(skill));
        fight.Spawn(0, 2, 30);
        for (var i = 0; i < 8; i++)
            fight.Spawn(MathF.Sin(i) * 4.5f, MathF.Cos(i) * 4.5f);

        fight.LearnWithParents(skill);
        (fight.Hero.GetSkillController(skill) as Caster)?.SkillUse(true);
        var isActive = fight.Battle.SkillManager.GetSkillRef(skill)!.SkillType == SkillType.Active;
        if (isActive)
            Film(fight, skill);
        else
            fight.Run(4);
        var isAnyoneHurt = fight.Battle.Enemies.Exists(enemy => enemy.Stats.CurrentHp < enemy.Stats.GetStat(StatType.Hp));
        foreach (var name in fight.Hero.OwnSkills.Keys.ToArray())
            fight.Hero.RemoveSkill(name);

        Assert.Empty(fight.Errors);
        Assert.True(isAnyoneHurt || !isActive, "Nobody was hurt.");
        Assert.DoesNotContain(fight.World.Objects, left => left.Get<Skill>() is not null);
    }

    private static void Film(SkillFight fight, SkillName skill)
    {
        using var film = new SkillFilm(fight);
        foreach (var pause in (float[])[0.3f, 0.5f, 1.2f, 2])
        {
            fight.Run(pause);
            film.Shoot();
        }
        film.SavePicture(skill.ToString());
    }

    private static SkillName WeaponOf(SkillName skill)
    {
        using var session = new Session(new World());
        var definition = new SkillManager().GetSkillRef(skill)!;
        return skill.IsWeaponSkill() ? skill : definition.ParentSkill.IsWeaponSkill() ? definition.ParentSkill : SkillName.Sword;
    }
}
