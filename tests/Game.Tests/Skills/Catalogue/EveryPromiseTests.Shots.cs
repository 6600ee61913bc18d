namespace Quorvane.Tests.Skills.Catalogue;

public partial class EveryPromiseTests
{
    /// <summary>Augments for more, piercing or bouncing shots show the skills they affect, found by <see cref="SkillController.IsChangedBy"/>.</summary>
    [Fact]
    public void Each_skill_knows_which_projectile_stats_change_it()
    {
        using var game = new HeadlessGame(1);
        StatType[] shots = [StatType.Projectile_SkillCount_Flat, StatType.Projectile_PierceCount, StatType.Projectile_RicochetCount];
        var skills = Skills().Where(static skill => skill is { IsModular: false, SkillCategory: SkillCategory.Normal or SkillCategory.Weapon }
            && (skill.ParentSkill == SkillName.None || Shoots(skill)));
        Try(from skill in skills from stat in shots select (Func<IEnumerable<string>>)(() => FaultsOfShots(skill.SkillKey, stat)), []);
    }

    /// <summary>Most child skills only change their parent's shots.</summary>
    private static bool Shoots(SkillData skill) => skill.HasTag(SkillTag.Projectile) || skill.HasTag(SkillTag.Parabola) || skill.HasTag(SkillTag.Orbit);

    private static IEnumerable<string> FaultsOfShots(SkillName skill, StatType shots)
    {
        var isChanged = !Situations.Take(4).All(situation => IsSame(Run(0, situation), baseline => Run(1, situation, baseline)));
        using var trial = new Trial(WeaponFor(Trial.GameSkills.GetSkill(skill)!, SkillName.Sword), HeroStats, 1);
        Learn(trial.Hero, skill);
        if (trial.Hero.GetSkillController(skill)!.IsChangedBy(shots) != isChanged)
            yield return $"{skill} {(isChanged ? "is" : "isn't")} changed by {shots}";

        List<int> Run(int more, Situation situation, List<int>? other = null) => Fight(situation, HeroStats, hero =>
        {
            hero.Stats.SetMasterySkillStat(skill, [new(shots, more)]);
            Learn(hero, skill);
        }, other);
    }
}
