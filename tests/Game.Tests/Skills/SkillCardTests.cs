namespace Quorvane.Tests.Skills;

public class SkillCardTests
{
    private static readonly SkillName[] Bases =
        [SkillName.Firebolt, SkillName.IceSpike, SkillName.Tornado, SkillName.Laser, SkillName.DarkOrb, SkillName.ChainLightning];

    [Fact]
    public void An_offer_never_repeats_a_card_and_fills_up_with_plain_stats()
    {
        using var field = new SkillField([.. Bases.Select(name => Card(name)), Card(SkillName.IncreaseHp_1, SkillCategory.Status)]);
        for (var i = 0; i < 50; i++)
        {
            var cards = field.Skills.GetSkillCards(field.Hero, new SkillCardRequest(5, BattleContents.MainStage, 3, 4));
            Assert.Equal(4, cards.Select(card => card.SkillKey).Distinct().Count());
            Assert.DoesNotContain(cards, card => card.SkillCategory == SkillCategory.Status);
        }
        var all = field.Skills.GetSkillCards(field.Hero, new SkillCardRequest(5, BattleContents.MainStage, 3, 20));
        Assert.Equal(7, all.Count);
        Assert.Equal(SkillName.IncreaseHp_1, all[^1].SkillKey);
        var grown = new SkillCardPickContext { SkillLevels = { [nameof(SkillName.IncreaseHp_1)] = 99 } };
        Assert.Equal(6, field.Skills.GetSkillCards(grown, new SkillCardRequest(5, BattleContents.MainStage, 3, 20)).Count);
        Assert.Empty(field.Skills.GetSkillCards(field.Hero, new SkillCardRequest(5, BattleContents.MainStage, 3, 0)));
    }

    [Fact]
    public void Only_what_the_hero_may_take_is_offered()
    {
        var late = Card(SkillName.Meteor);
        late.AppearLevel = 9;
        var far = Card(SkillName.Hurricane);
        far.AppearChapter = 9;
        var joined = Card(SkillName.Fire_Ice);
        (joined.RequireAllPrerequisites, joined.Prerequisite) =
            (true, [new() { Key = SkillName.Firebolt, Level = 1 }, new() { Key = SkillName.IceSpike, Level = 1 }]);
        var child = Card(SkillName.FireCluster);
        (child.ParentSkill, child.AppearLevel, child.AppearChapter) = (SkillName.Firebolt, 5, 3);
        var foreign = Card(SkillName.Dagger, SkillCategory.Weapon);
        using var field = new SkillField(late, far, joined, child, foreign, Card(SkillName.Firebolt), Card(SkillName.IceSpike));
        var context = new SkillCardPickContext { EquippedWeaponType = SkillName.Sword };
        Assert.Equal([SkillName.Firebolt, SkillName.IceSpike], Offered());

        context.Take(Card(SkillName.Firebolt));
        Assert.Equal([SkillName.FireCluster, SkillName.IceSpike], Offered());

        context.Take(Card(SkillName.IceSpike));
        Assert.Equal([SkillName.FireCluster, SkillName.Fire_Ice], Offered());

        context = new SkillCardPickContext { EquippedWeaponType = SkillName.Sword, IsChallengeMode = true };
        Assert.Equal([SkillName.Firebolt, SkillName.IceSpike, SkillName.Hurricane], Offered());

        IEnumerable<SkillName> Offered() => field.Skills.GetSkillCards(context, new SkillCardRequest(5, BattleContents.MainStage, 3, 9))
            .Select(card => card.SkillKey).Order();
    }

    /// <summary>Rolls begin at tier 1, so new skills of tier 0 have draws of their own. Weapon cards take 15% before.</summary>
    [Fact]
    public void Three_in_ten_draws_bring_a_new_skill_of_the_lowest_tier()
    {
        using var field = new SkillField(Card(SkillName.Firebolt), Card(SkillName.Tornado, tier: 1));
        var request = new SkillCardRequest(5, BattleContents.MainStage, 3, 1);
        var offers = Enumerable.Range(0, 5000).Count(_ => field.Skills.GetSkillCards(new SkillCardPickContext(), request)[0].SkillKey == SkillName.Firebolt);
        Assert.Equal(0.85f * 0.3f, offers / 5000f, 0.03f);
    }

    [Theory]
    [InlineData(5, 0.5f, 0.66f)]
    [InlineData(12, 0.62f, 0.66f)]
    public void Cards_that_fit_the_heros_skills_come_more_often(int level, float child, float joined)
    {
        var cluster = Card(SkillName.FireCluster);
        cluster.ParentSkill = SkillName.Firebolt;
        var both = Card(SkillName.Fire_Ice);
        (both.RequireAllPrerequisites, both.Prerequisite) =
            (true, [new() { Key = SkillName.Firebolt, Level = 1 }, new() { Key = SkillName.IceSpike, Level = 1 }]);
        Assert.Equal(child, ShareOf(cluster, SkillName.Firebolt, SkillName.Firebolt, SkillName.Firebolt, SkillName.Firebolt), 0.03f);
        Assert.Equal(joined, ShareOf(both, SkillName.Firebolt, SkillName.IceSpike), 0.03f);

        // How often it is offered when the only other card is unrelated to what he owns.
        float ShareOf(SkillData wanted, params SkillName[] taken)
        {
            using var field = new SkillField(wanted, Card(SkillName.Firebolt), Card(SkillName.IceSpike), Card(SkillName.Tornado));
            var context = new SkillCardPickContext();
            foreach (var skill in taken)
                context.Take(Card(skill));
            var request = new SkillCardRequest(level, BattleContents.MainStage, 3, 1) { Tier = 0, ExcludeSkills = [SkillName.IceSpike] };
            return Enumerable.Range(0, 5000).Count(_ => field.Skills.GetSkillCards(context, request)[0].SkillKey == wanted.SkillKey) / 5000f;
        }
    }

    [Fact]
    public void Ten_talents_of_an_element_draw_its_cards_like_one_skill() =>
        Assert.Equal(1, SkillManager.GetSkillCardAttributeWeightPoints(null,
            new Dictionary<SkillAttribute, int> { [SkillAttribute.Fire] = 10 })[SkillAttribute.Fire], 0.001f);

    [Fact]
    public void Combinations_are_offered_twice_as_often_to_a_hero_with_both_skills()
    {
        var joined = Card(SkillName.Fire_Ice);
        (joined.RequireAllPrerequisites, joined.Prerequisite) =
            (true, [new() { Key = SkillName.Firebolt, Level = 1 }, new() { Key = SkillName.IceSpike, Level = 1 }]);
        using var field = new SkillField(joined, Card(SkillName.Tornado), Card(SkillName.Firebolt), Card(SkillName.IceSpike));
        var context = new SkillCardPickContext();
        context.Take(Card(SkillName.Firebolt));
        context.Take(Card(SkillName.IceSpike));

        var offers = Enumerable.Range(0, 900).Count(_ =>
            field.Skills.GetSkillCards(context, new SkillCardRequest(5, BattleContents.MainStage, 3, 1)).Single().SkillKey == SkillName.Fire_Ice);

        Assert.InRange(offers, 540, 660);
    }

    [Fact]
    public void Modular_cards_name_their_parent_and_are_capped_for_each()
    {
        using var session = new Session(new World());
        var skills = new SkillManager(path => path switch
        {
            "Data/Skills" => [.. Bases.Select(name => Card(name))],
            "Data/ModularSkills" => DataLoader.DataLoad<SkillData>(path),
            _ => [],
        });
        var context = new SkillCardPickContext();
        foreach (var name in Bases)
            context.Take(Card(name));

        var cards = skills.GetSkillCards(context, new SkillCardRequest(12, BattleContents.MainStage, 3, 3));
        Assert.Equal(3, cards.Count);
        Assert.All(cards, card => Assert.Contains(card.SkillKey, ModularSkillData.GetModularSkill(card.ParentSkill)));
        Assert.Empty(skills.GetSkillCards(context, new SkillCardRequest(12, BattleContents.PVP, 999, 3)));

        // The cap on cards of the same parent is rolled: one to three, 1.8 on average.
        context = new SkillCardPickContext();
        context.Take(Card(SkillName.Firebolt));
        var request = new SkillCardRequest(12, BattleContents.MainStage, 3, 3) { ExcludeSkills = Bases };
        Assert.Equal(1.8, Enumerable.Range(0, 2000).Average(_ => skills.GetSkillCards(context, request).Count), 0.1);
    }

    [Fact]
    public void Augment_offers_depend_on_seed_tier_chapter_and_prerequisites()
    {
        using var session = new Session(new World());
        SkillData[] augments = [.. Bases.Select((name, i) => Card(name, SkillCategory.Augment, tier: i % 3))];
        var skills = new SkillManager(path => path == "Data/AugmentSkills" ? [.. augments] : []);
        var context = new SkillCardPickContext();

        var first = skills.GetAugmentSkillCards(context, 0, 3, seed: 7);
        Assert.Equal(first, skills.GetAugmentSkillCards(context, 0, 3, seed: 7));
        Assert.Equal(4, skills.GetAugmentSkillCards(context, 0, 9).Count);
        Assert.Equal(2, skills.GetAugmentSkillCards(context, 0, 9, tier: 2).Count);
        augments[1].AppearChapter = 9;
        Assert.Equal((3, 4), (skills.GetAugmentSkillCards(context, 8, 9).Count, skills.GetAugmentSkillCards(context, 9, 9).Count));
        augments[1].Prerequisite = [new() { Key = SkillName.Meteor, Level = 1 }];
        Assert.Equal(3, skills.GetAugmentSkillCards(context, 9, 9).Count);
        Assert.Equal(-2136747133, SkillManager.CreateFirstPickSeed("abc", 0));
    }

    [Fact]
    public void Simulated_runs_bring_a_skill_for_each_level_and_scale_with_their_number()
    {
        using var field = new SkillField([.. Bases.Select(name => Card(name)), Card(SkillName.IncreaseHp_1, SkillCategory.Status)]);
        var run = new SkillRun(20, BattleContents.MainStage, 3);

        Assert.Equal(20, field.Skills.SimulateSkillAcquireResult(run).Count);
        Assert.Equal(5 * 20, field.Skills.SimulateSkillAcquireResultBulk(5, run).Values.Sum());
        Assert.InRange(field.Skills.SimulateSkillAcquireResultBulk(1000, run).Values.Sum(), 19990, 20010);
    }

    private static SkillData Card(SkillName name, SkillCategory category = SkillCategory.Normal, int tier = 0) => new()
    {
        SkillKey = name,
        SkillCategory = category,
        SkillType = SkillType.Active,
        Tier = tier,
        MaxLevel = category == SkillCategory.Status ? 99 : 1,
    };
}
