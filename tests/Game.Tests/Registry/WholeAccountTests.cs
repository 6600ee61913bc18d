using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Quorvane.Tests.Quests;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Registry;

/// <summary>What becomes of a whole account, whichever service a value belongs to.</summary>
public partial class WholeAccountTests
{
    [Fact]
    public void A_returning_player_finds_everything_as_he_left_it()
    {
        var save = Play();
        var expected = OldSaveTests.Flatten(save);

        using var game = new GameStage(account: save);

        var actual = OldSaveTests.Flatten(Main.Instance.Get<SaveManager>().GetSaveData());
        Assert.Equal([], expected.Where(leaf => actual.GetValueOrDefault(leaf.Key) != leaf.Value));
    }

    [Fact]
    public void Each_day_week_and_month_gives_back_what_is_its_own()
    {
        using var game = new GameStage(account: HalfUsed(Play()));
        var later = TimeUtils.GetCurrentTime() + 31 * TimeUtils.OneDayMillisecond;

        Assert.Equal("""
            Daily Stage.DungeonData.Catacomb: AdRemain 1
            Daily Stage.DungeonData.GoldTemple: AdRemain 1
            Daily Stage.DungeonData.Arsenal: AdRemain 1
            Daily Stage.DungeonData.TrainingIsland: AdRemain 1
            Daily Stage.DungeonData.CoOp: AdRemain 1
            Daily Stage.DungeonData.Mine: AdRemain 0
            Daily Stage.DungeonData.PVP: AdRemain 0
            Daily Stage.DungeonData.Rune: AdRemain 1
            Daily Stage.StageFastClear: clear 4, clear_ad 2
            Daily DailyQuest.quests: IsGet False, IsShowAd False, Progress 1 0
            Daily DailyQuest: Daily 0
            Daily Energy: RemainAD 2, RemainGem 2
            Daily Quest7Days: CheckIn 3
            Daily Quest7Days.Quests.1: Progress 7
            Daily Quest7Days.Quests.2: Progress 7
            Daily Quest7Days.Quests.3: Progress 7
            Daily Quest7Days.Quests.4: Progress 7
            Daily Quest7Days.Quests.5: Progress 7
            Daily Quest7Days.Quests.6: Progress 7
            Daily Quest7Days.Quests.7: Progress 7
            Daily CheckIn: CheckIn 3, Total 3
            Daily FirstPurchase: UnlockedDayItems 2
            Daily Pvp: GemMatch 5
            Daily MainEvent.Events.MinigameDiceBlackjack.Package: Remain 3 2 1, BuyCount 0, AdCount 0
            Daily MainEvent.Events.MinigameDiceBlackjack.DiceBlackjack: AdUsedToday 0, GemBoughtToday 0
            Daily MainEvent.Events.Chuseok2026.Package: Remain 1, BuyCount 0, AdCount 0
            Daily MainEvent.Events.Chuseok2026.Harvest2048: AdChargeUsedToday 0, GemChargeBoughtToday 0
            Daily MainEvent.Events.Chuseok2026.DailyQuest.Quests: IsGet False
            Daily MainEvent.Events.Chuseok2026.DailyQuest: AllCompleteGet False, ResetCountToday 0
            Daily Friend: ReceivedCount 0
            Daily ShopData.SaveData.Package.ShopData: Remain 1 3, BuyCount 0, AdCount 0
            Daily ShopData.SaveData.Gem.ShopData: Remain 1, BuyCount 0, AdCount 0
            Daily ShopData.SaveData.Common.ShopData: AdCount 1 0, Remain 1 5 3 20, BuyCount 0
            Daily ShopData.SaveData.Event.ShopData: Remain 5 10, BuyCount 0, AdCount 0
            Daily ShopData.EquipSummon: AdvancedFree 1, AdvancedAd 3, HeroAd 1
            Weekly DailyQuest: Weekly 0
            Weekly ShopData.SaveData.Package.ShopData: Remain 1 3 5, BuyCount 0, AdCount 0
            Weekly ShopData.SaveData.Event.ShopData: Remain 20, BuyCount 0, AdCount 0
            Monthly ShopData.SaveData.Package.ShopData: Remain 1 3 10, BuyCount 0, AdCount 0
            Monthly ShopData.SaveData.Event.ShopData: Remain 60 10 5 2, BuyCount 0, AdCount 0
            Monthly ShopData.SaveData.Pvp.ShopData: Remain 3 2 5, BuyCount 0, AdCount 0
            Monthly ShopData.SaveData.RuneDungeon.ShopData: Remain 3, BuyCount 0, AdCount 0
            Monthly ShopData.PassData.QuestPass: Progress 0, GetFreeLevel 0, GetFreeIndex -1, GetPremiumLevel 0, GetPremiumIndex -1, BuyLevel 0, Remain 1, BuyCount 0
            Monthly ShopData.PassData.QuestPass.ExtraSave: GetIndex -1
            Monthly ShopData.Credit: Left 300000
            WeekCount Pvp: Wins 0, Losses 0, WinStreak 0
            WeekCount RuneDungeon: BestStage 0, ClaimedDamageStep 0
            WeekCount RuneDungeon.Quests: IsGet False, IsShowAd False
            """, string.Join('\n', Begin()), ignoreLineEndingDifferences: true);
        // Every start repeats these resets.
        Assert.Empty(Begin());

        List<string> Begin() =>
        [
            .. Changes(ResetCycle.Daily, later), .. Changes(ResetCycle.Weekly, later),
            .. Changes(ResetCycle.Monthly, later), .. Changes(ResetCycle.WeekCount, 3_000),
        ];
    }

    /// <summary>The save of somebody who has done a bit of everything on his fifth day.</summary>
    private static SaveData Play()
    {
        using var game = new GameStage();
        SampleQuests.PlayUntilDay(5);
        SampleQuests.PlayADay();
        var (relics, digs, saves) = (Main.Instance.Get<RelicManager>(), Main.Instance.Get<RuneExcavationManager>(), Main.Instance.Get<SaveManager>());
        Assert.True(relics.CompleteChallenge(relics.GetRelicList()[0]));
        relics.LevelUp(relics.GetRelicList()[0], 1);
        relics.Equip(relics.GetRelicList()[0]);
        Assert.True(digs.StartExcavation(1));
        digs.TryOpenTile(4);
        return DataConvertManager.JsonToObject<SaveData>(SaveText.SerializeToString(saves.GetSaveData()))!;
    }

    /// <summary>The same save with every small number changed: less left, more used.</summary>
    private static SaveData HalfUsed(SaveData save)
    {
        var document = JObject.Parse(SaveText.SerializeToString(save));
        foreach (var value in document.Descendants().OfType<JValue>().Where(static value => Counts().IsMatch(value.Path)).ToList())
        {
            if (value.Type is JTokenType.Boolean)
                value.Value = true;
            else if (value.Type is JTokenType.Integer && (long)value < 100)
                value.Value = (long)value < 1 ? 1 : (long)value / 2;
        }
        return DataConvertManager.JsonToObject<SaveData>(document.ToString())!;
    }

    /// <summary>One line per kind of record, with every value that the reset changed.</summary>
    private static IEnumerable<string> Changes(ResetCycle cycle, long time)
    {
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        var before = OldSaveTests.Flatten(save);
        Main.Instance.Reset(cycle, time);
        return OldSaveTests.Flatten(save)
            .Where(leaf => !leaf.Key.StartsWith("CurrencyData.Log") && leaf.Value != $"{time}" && before.GetValueOrDefault(leaf.Key) != leaf.Value)
            .Select(static leaf => (Path: Indices().Replace(leaf.Key, "").Split('.'), leaf.Value))
            .GroupBy(static leaf => string.Join('.', leaf.Path.SkipLast(1)))
            .Select(record => $"{cycle} {record.Key}: " + string.Join(", ", record.GroupBy(static leaf => leaf.Path[^1], static leaf => leaf.Value)
                .Select(static member => $"{member.Key} {string.Join(' ', member.Distinct())}")));
    }

    [GeneratedRegex(@"^(PlayDataExt|ItemData\.ShopData|PlayData\.(DailyQuest|Stage\.(DungeonData|StageFastClear)))\.(?!.*Board)")]
    private static partial Regex Counts();

    [GeneratedRegex(@"^(PlayData|PlayDataExt|ItemData)\.|\[\d+\]|\.\d+(?=\.)")]
    private static partial Regex Indices();
}
