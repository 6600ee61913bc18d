using Quorvane.Tests.Localization;

namespace Quorvane.Tests.Skills;

public class SkillCardRoomTests
{
    [Theory]
    [MemberData(nameof(TextTests.Languages), MemberType = typeof(TextTests))]
    public void Every_card_has_room_for_what_it_says(LanguageCode language)
    {
        using var stage = new Stage(language);
        var hero = new WatchedBattle(0).Game.Hero;
        var faults = new List<string>();
        foreach (var skill in hero.SkillManager!.GetAllSkills().Values.Where(static skill =>
            skill is { IsModular: false, SkillCategory: SkillCategory.Normal or SkillCategory.Weapon or SkillCategory.Augment }))
        {
            foreach (var height in (float[])[SkillCardView.NormalHeight, SkillCardView.LowHeight])
            {
                var card = stage.Show(Group(new SkillCardView(skill, hero, false, height)).Sized(1000, height));
                faults.AddRange(stage.Tree.FindFaults().Select(fault => $"{skill.SkillKey} {height}: {fault}"));
                card.Parent!.Remove(card);
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
