using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class CodexManagerTests
{
    [Fact]
    public void Points_buy_levels_and_levels_add_stats()
    {
        using var game = Start(out var codex);
        var rookie = codex.GetCollections(CollectionType.Equipment).Find(collection => collection.CollectionId == "TuskelFirstStep")!;
        codex.OnEquipmentAcquired("Sword_Normal_0", Tier.D, 1);
        codex.OnEquipmentAcquired("Sword_Normal_0", Tier.A, 1);

        Assert.True(codex.GetBadge(CollectionType.Equipment).CurrentValue);
        Assert.True(codex.TryLevelUp(rookie));
        Assert.False(codex.TryLevelUp(rookie));
        Assert.False(codex.GetBadge(CollectionType.Equipment).CurrentValue);
        Assert.Equal((1, 1L), (codex.GetLevel(rookie), codex.GetPoints(rookie, rookie.Components[0])));
        Assert.Equal(2 + rookie.RewardStatValue, StatCalculator.GetStat(StatType.Attack).ToFloat(), 0.001f);

        var second = codex.GetCollections(CollectionType.Equipment).Find(static collection => collection.CollectionId == "SwordChronicle2")!;
        second.Components.ForEach(piece => codex.OnEquipmentAcquired(piece.Key, piece.Tier, 1));
        Assert.True(codex.TryLevelUp(second));
        Assert.Equal(2 + rookie.RewardStatValue + second.RewardStatValue, StatCalculator.GetStat(StatType.Attack).ToFloat(), 0.001f);

        codex.OnEquipmentAcquired("Sword_Normal_1", Tier.C, 1);
        var finest = codex.GetCollections(CollectionType.Equipment).Find(static collection => collection.CollectionId == "SecondTier4Line")!;
        Assert.Equal(0, codex.GetPoints(finest, finest.Components[0]));
    }

    [Fact]
    public void Points_are_recalculated_from_the_finds()
    {
        using var game = Start(out var codex);
        var rookie = codex.GetCollections(CollectionType.Equipment).Find(collection => collection.CollectionId == "TuskelFirstStep")!;
        var swords = new LogItem();
        swords.Get(10, ItemTrace.UnitTest);
        swords.Get(5, ItemTrace.EquipmentReset);
        var others = new LogItem();
        others.Get(7, ItemTrace.UnitTest);
        Dictionary<ItemType, Dictionary<string, LogItem>> logs = new()
        {
            [ItemType.Equipments] = new()
            {
                ["A_0_Sword_Normal_0"] = swords, ["A_1_Sword_Normal_0"] = others, ["Q_0_Sword_Normal_0"] = others, ["A_0_"] = others
            },
        };

        codex.BackfillProgressFromItemLogs(logs);
        Assert.Equal((0, 10L), (codex.GetLevel(rookie), codex.GetPoints(rookie, rookie.Components[0])));
        Assert.True(codex.TryLevelUp(rookie) && codex.TryLevelUp(rookie) && codex.TryLevelUp(rookie));
        codex.BackfillProgressFromItemLogs(logs);
        Assert.Equal((3, 4L), (codex.GetLevel(rookie), codex.GetPoints(rookie, rookie.Components[0])));

        // Five pieces pay for the first two levels only.
        swords.all.logget[ItemTrace.UnitTest] = 5;
        codex.RecalculateEquipmentProgressFromItemLogs(logs);
        Assert.Equal((2, 2L), (codex.GetLevel(rookie), codex.GetPoints(rookie, rookie.Components[0])));
    }

    [Fact]
    public void Skill_pages_count_at_least_one_and_unknown_ones_are_refused()
    {
        using var game = Start(out var codex);
        var collection = codex.GetCollections(CollectionType.Skill)[0];
        var page = collection.Components[0];

        Assert.Single(codex.Add(new RewardData(ItemType.SkillCodex, page.Key, 0, Tier.None, 0)));
        Assert.Empty(codex.Add(new RewardData(ItemType.SkillCodex, "Swrod", 1, Tier.None, 0)));
        Assert.Equal(1, codex.GetPoints(collection, page));
        codex.Add(new RewardData(ItemType.SkillCodex, page.Key, 4, Tier.None, 0));
        Assert.Equal(5, codex.GetPoints(collection, page));
    }

    [Theory]
    [InlineData(CollectionType.Equipment, Tier.D, 0, 1)]
    [InlineData(CollectionType.Equipment, Tier.D, 2, 10)]
    [InlineData(CollectionType.Equipment, Tier.S, 3, 3)]
    [InlineData(CollectionType.Equipment, Tier.SS, 9, 1)]
    [InlineData(CollectionType.Equipment, Tier.None, 2, 3)]
    [InlineData(CollectionType.Skill, Tier.None, 4, 5)]
    public void Common_items_need_more_points_per_level(CollectionType type, Tier tier, int level, int points) =>
        Assert.Equal(points, CodexRules.GetRequired(type, tier, level));

    [Fact]
    public void Each_monster_met_pays_once_if_the_codex_shows_it()
    {
        using var game = Start(out var codex);
        game.Save.PlayData!.Stage!.FindMonsterList.AddRange(["Chest", "Monster_Bard", "Monster_Archer"]);

        Assert.NotNull(codex.ClaimMonsterRewards());
        Assert.Null(codex.ClaimMonsterRewards());
        Assert.False(codex.GetBadge(CollectionType.Monster).CurrentValue);
        Assert.Equal(100, game.Items.Get(CurrencyType.Gem));

        game.Save.PlayData.Stage.FindMonsterList.Add("Monster_Footman");
        codex.ClaimMonsterRewards();
        codex.ClaimMonsterRewards();
        Assert.Equal(150, game.Items.Get(CurrencyType.Gem));
    }

    [Fact]
    public void A_collection_gives_what_its_card_has_promised()
    {
        using var stage = new GameStage();
        var codex = Main.Instance.Get<CodexManager>();
        var chronicle = codex.GetCollections(CollectionType.Equipment).Find(static collection => collection.CollectionId == "SwordChronicle")!;
        stage.Show(new CodexCard(codex, Main.Instance.Get<EquipmentManager>(), Main.Instance.Get<SkillManager>(),
            () => chronicle, collection => codex.TryLevelUp(collection)).Sized(800, 300));
        stage.Step(0.1f);
        Assert.Equal("4/4", stage.Tree.Read("txtPoint"));
        var promised = stage.Tree.Read("txtCodexReward").Split(" > ")[1];

        Assert.True(stage.Tree.Press("btnLevelup"));
        stage.Step(0.1f);
        Assert.Contains(promised + " > ", stage.Tree.Read("txtCodexReward"));
    }

    [Fact]
    public void Bonuses_from_skills_in_the_codex_are_listed_separately()
    {
        using var stage = new GameStage();
        var codex = Main.Instance.Get<CodexManager>();
        var leveled = codex.GetCollections(CollectionType.Skill).Where(collection => codex.GetLevel(collection) > 0)
            .Select(static collection => collection.RewardStatType).Distinct();
        stage.Screens.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.Codex_Skill));
        stage.Step(0.5f);
        Assert.Equal(leveled.Select(static stat => stat.GetStatName()),
            stage.Tree.Find<Node>("PopupStatus").All().OfType<Label>()
                .Where(static label => label is { IsShown: true, Name: "txtStatName" }).Select(static label => label.Text));
    }

    [Fact]
    public void A_monster_met_in_any_battle_is_announced_at_once()
    {
        using var stage = new GameStage();
        var (stages, codex) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<CodexManager>());
        stages.Record!.FindMonsterList.Clear();
        codex.CheckBadge();
        var badge = codex.GetBadge(CollectionType.Monster);
        Assert.False(badge.CurrentValue);
        stages.RecordMonster("Monster_Bard");
        Assert.True(badge.CurrentValue);
    }

    [Fact]
    public void Every_collection_needs_only_obtainable_items()
    {
        using var game = Start(out var codex);
        var skills = new SkillManager();

        Assert.All(codex.GetCollections(CollectionType.Equipment).SelectMany(collection => collection.Components), component =>
            Assert.True(Enum.Parse<EquipmentKey>(component.Key).IsEquipment() && component.Tier < Tier.SSS, component.Key));
        Assert.All(codex.GetCollections(CollectionType.Skill).SelectMany(collection => collection.Components), component =>
            Assert.True(skills.GetSkillRef(Enum.Parse<SkillName>(component.Key))?.IsCodexEligible() is true, component.Key));
        Assert.False(skills.GetSkillRef(SkillName.MOD_Damage_0)!.IsCodexEligible());
    }

    /// <summary>Except skills that only a mastery core teaches: few players have one, and the rest could never complete the collection.</summary>
    [Fact]
    public void Every_page_belongs_to_a_collection()
    {
        using var game = Start(out var codex);
        var skills = new SkillManager();
        var cores = Injector.Create<MasteryManager>().Trees.SelectMany(static tree => tree.Nodes)
            .Where(static node => node.Tag is MasteryTag.Core).Select(static node => node.Stat.SkillName);
        var collectionSkills = codex.GetCollections(CollectionType.Skill).SelectMany(static collection => collection.Components)
            .Select(static page => Enum.Parse<SkillName>(page.Key));

        Assert.Equal(Enum.GetValues<SkillName>().Where(skill => skills.GetSkillRef(skill)?.IsCodexEligible() is true).Except(cores).Order(),
            collectionSkills.Distinct().Order());
        // A battle brings no page that would have no use.
        Assert.Single(codex.Add(Page(SkillName.Meteor)));
        Assert.Empty(codex.Add(Page(SkillName.FlameSpear)));

        SkillItem Page(SkillName skill) => new(skills.GetSkillRef(skill), null, 1, ItemType.SkillCodex);
    }

    [Fact]
    public void A_collection_with_new_requirements_keeps_its_levels_and_counts_earlier_finds()
    {
        var found = new LogItem();
        found.Get(8, ItemTrace.EndGameReward);
        var save = new SaveData();
        save.CurrencyData.Log = new() { [ItemType.SkillCodex] = new() { ["FireCluster"] = found } };
        save.PlayDataExt.Codex = new CodexSaveData { SchemaVersion = 2, Progress = { ["FireBoltMaster"] = new CodexProgress { Level = 2 } } };
        using var game = Start(out var codex, save);
        var study = codex.GetCollections(CollectionType.Skill).Find(static collection => collection.CollectionId == "FireBoltMaster")!;

        Assert.Equal(2, codex.GetLevel(study));
        Assert.Equal(2 + 2 * study.RewardStatValue, StatCalculator.GetStat(StatType.Attack).ToFloat(), 0.001f);
        var page = study.Components.Find(static page => page.Key == "FireCluster")!;
        Assert.Equal(8, codex.GetPoints(study, page));
        // Levels now use it up, and a restart doesn't refund it.
        foreach (var other in study.Components.Where(other => other != page))
            codex.Add(new RewardData(ItemType.SkillCodex, other.Key, 3, Tier.None, 0));
        Assert.True(codex.TryLevelUp(study));
        codex.InitSaveData(game.Save, new NoStats());
        Assert.Equal(5, codex.GetPoints(study, page));
    }

    private static EconomySession Start(out CodexManager codex, SaveData? save = null)
    {
        var game = new EconomySession(save);
        var stages = Injector.Create<StageManager>();
        Main.Instance.Register(stages);
        Main.Instance.Register(codex = new CodexManager(game.Items, stages, new SkillManager(), Main.Instance.Get<StatManager>()));
        return game.Begin();
    }
}
