using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public sealed class RelicTests : IDisposable
{
    private readonly EconomySession _game = new();
    private readonly RelicManager _relics;
    private readonly RelicItem _crown = new()
    {
        SubType = RelicKey.Crown, BaseExp = 100, ExpInc = 10, MaxLevel = 5, MaxTier = 11, UniqueSkill = SkillName.Crown,
        UnlockType = RelicUnlockType.StageClear, UnlockParam = 12
    };

    public RelicTests() => Main.Instance.Register(_relics = new RelicManager(_game.Items, Main.Instance.Get<StatManager>(), new Stages(), [_crown]));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Stones_raise_a_relic_to_its_cap_and_promotions_raise_the_cap()
    {
        _game.Begin();
        Assert.Equal(0, _relics.LevelUp(_crown, 10));
        _crown.UnlockParam = 13;
        Assert.False(_relics.CompleteChallenge(_crown));
        _crown.UnlockParam = 12;
        Assert.True(_relics.CompleteChallenge(_crown));
        Assert.Empty(_relics.Add(new RewardData(ItemType.Relic, "Crown", 1, Tier.None, 0)));

        _game.Give(CurrencyType.RelicStone, 30);
        Assert.Equal((50, 30), (RelicManager.GetStonesToLevelCap(_crown), _relics.LevelUp(_crown, 30)));
        Assert.Equal((3, 70), (_crown.SaveData!.Level, _crown.SaveData.Exp));

        for (var tier = 0; tier < 10; tier++)
        {
            _game.Give(CurrencyType.RelicStone, 10_000);
            _relics.LevelUpMax(_crown);
            Assert.True(_relics.CompleteChallenge(_crown));
            // The skill is unlocked once, and then grows with each tier.
            Assert.Equal(tier == RelicBalance.SkillUnlockMinTier, tier >= RelicBalance.SkillUnlockMinTier && _relics.UnlockSkill(_crown));
        }
        Assert.Equal((10, 8, 9), (_crown.SaveData.Tier, _crown.SaveData.SkillLevel, (int)_game.Items.Get(CurrencyType.RareRelicStone)));
        Assert.Equal((9, 0), (_relics.LevelUpMax(_crown), (int)_game.Items.Get(CurrencyType.RareRelicStone)));
        Assert.False(_relics.OnIsBadge.CurrentValue);
        _game.Give(CurrencyType.RareRelicStone, 100);
        Assert.True(_relics.OnIsBadge.CurrentValue);

        Assert.Empty(HeroLoadouts.OfPlayer().EquipmentSkills);
        Assert.True(_relics.Equip(_crown));
        Assert.Equal((SkillName.Crown, 8, 0.7f), Carried(HeroLoadouts.OfPlayer()));
    }

    [Fact]
    public void Another_players_relic_is_clamped_to_its_limits()
    {
        _game.Begin();
        var source = new UserStatSourceData
        {
            Relic = new RelicSaveData
            {
                EquippedKey = RelicKey.Crown,
                relicList = [new RelicItemSaveData { Key = RelicKey.Crown, Level = 999, Tier = 99, SkillLevel = 99 }]
            },
        };
        Assert.Equal((SkillName.Crown, 9, 0.7f), Carried(HeroLoadouts.Of(source)));
    }

    private static (SkillName, int, float) Carried(HeroLoadout loadout) =>
        Assert.Single(loadout.EquipmentSkills) is var skill ? (skill.Skill, skill.Level, MathF.Round(skill.CooldownShare, 3)) : default;

    [Theory]
    [InlineData(StatType.Attack, 11, 2, 50.1354)]
    [InlineData(StatType.Defence, 11, 2, 43.2)]
    [InlineData(StatType.Attack, 0, -1, 10)]
    public void Attack_and_hit_points_grow_faster(StatType type, int level, int tier, double value) =>
        Assert.Equal(value, RelicBalance.GetStatValue(new RelicStat { StatType = type, StatBase = 10, StatInc = 2 }, level, tier).ToDouble(), 0.001);

    private sealed class Stages : IRelicUnlockChecker
    {
        public bool IsMet(RelicUnlockType type, int param) => param <= 12;
    }
}

public class RelicScreenTests
{
    [Fact]
    public void A_chapter_that_was_won_gives_its_relic()
    {
        using var stage = new GameStage();
        var stages = Main.Instance.Get<StageManager>();
        var checker = new RelicUnlockChecker(stages);
        Assert.True(checker.IsMet(RelicUnlockType.StageClear, stages.GetChaptersWon()));
        Assert.False(checker.IsMet(RelicUnlockType.StageClear, stages.GetChaptersWon() + 1));
    }

    [Fact]
    public void A_relic_is_found_raised_awakened_and_taken_into_battle()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var relics = Main.Instance.Get<RelicManager>();
        var sword = relics.GetRelicList()[0];
        Assert.True(relics.OnIsBadge.CurrentValue);
        Assert.True(Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.CharacterRelic));
        stage.Step(0.5f);
        Press("btnGo");
        stage.Items.Use(CurrencyType.RelicStone, stage.Items.Get(CurrencyType.RelicStone) - 1, default, default, default);
        ExpectNoGrowth();

        for (var tier = 0; tier < RelicBalance.SkillUnlockMinTier; tier++)
        {
            stage.Items.Add(CurrencyType.RelicStone, 1_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
            Press("btnUpgradeAll");
            var promised = stage.Tree.Read("txtNext");
            Press("btnAwaken");
            Assert.Equal(promised, stage.Tree.Read("relicStat"));
        }
        Press("btnSkillGet");

        Assert.Equal((30, 3, 1), (sword.SaveData!.Level, sword.SaveData.Tier, sword.SaveData.SkillLevel));
        Assert.NotNull(BattleManager.Instance!.Player!.GetSkillController(SkillName.Excaliver));
        Assert.Equal("18s", stage.Tree.Read("skillCooldown"));

        sword.SaveData.Tier = sword.MaxTier;
        sword.SaveData.Level = RelicManager.GetLevelCap(sword);
        ExpectNoGrowth();

        void ExpectNoGrowth()
        {
            stage.Step(0.1f);
            Assert.All(["btnUpgrade", "btnUpgradeAll"], button => Assert.Equal(ButtonKind.NotYet, stage.Tree.Find<UIButton>(button).Kind));
        }

        void Press(string button)
        {
            Assert.True(stage.Tree.Press(button), button);
            stage.Step(0.5f);
        }
    }

    [Fact]
    public void Marked_arrows_lead_to_every_claimable_relic()
    {
        using var stage = new GameStage();
        var relics = Main.Instance.Get<RelicManager>();
        stage.Screens.Pop<PopupRelic>(popup => popup.SetData(relics.GetRelicList()[0]));
        do
        {
            stage.Step(0.6f);
            stage.Tree.Press("btnGo");
            stage.Step(0.1f);
        }
        while (stage.Tree.HasBadge("btnNext") && stage.Tree.Press("btnNext"));

        Assert.InRange(relics.GetRelicList().Count(RelicManager.IsOwned), 2, relics.GetRelicList().Count);
        Assert.DoesNotContain(relics.GetRelicList(), relic => relics.GetAvailableChallenge(relic) is RelicChallengeType.Acquire);
    }
}

public sealed class RelicToRaise : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var relics = Main.Instance.Get<RelicManager>();
        var sword = relics.GetRelicList()[0];
        relics.CompleteChallenge(sword);
        (sword.SaveData!.Level, sword.SaveData.Tier, sword.SaveData.SkillLevel, sword.SaveData.Exp) = (42, 4, 2, 120);
        screens.Pop<PopupRelic>(popup => popup.SetData(sword));
    }
}

public sealed class RelicToEarn : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupRelic>(static popup => popup.SetData(Main.Instance.Get<RelicManager>().GetRelicList()[2]));
}
