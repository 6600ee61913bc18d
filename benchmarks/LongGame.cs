namespace Quorvane.Bench;

/// <summary>How far a player gets in weeks of play, and what piles up on the way.</summary>
internal static class LongGame
{
    /// <param name="rule">How he picks cards; see <see cref="Picker"/>.</param>
    public static void Play(int days, int seed, string rule)
    {
        using var game = new HeadlessGame(seed);
        var player = new DailyPlayer(game, rule);
        for (var day = 0; day < days; day++)
        {
            player.PlayDay(day);
            var stages = game.Stages;
            Console.WriteLine($"day {day + 1,3}  stage {stages.GetHighestStageString(true),6}  won {player.Battles.Won,2}/{player.Battles.Fought,2}  power {StatCalculator.BattlePower.Value.GetUnitString(0),8}"
                + $"  dungeons {Level(BattleContents.Catacomb)}/{Level(BattleContents.GoldTemple)}/{Level(BattleContents.Arsenal)}  mine {Level(BattleContents.Mine)}  unspent {DescribeUnspent(game.Items)}");
            if (day % 5 == 4)
                Console.WriteLine("  " + DescribeProgress(game));

            int Level(BattleContents contents) => stages.GetContentsLevel(contents);
        }
    }

    /// <summary>The progress in everything that makes the hero stronger.</summary>
    private static string DescribeProgress(HeadlessGame game) =>
        $"upgrades {game.Upgrades.GetTotalStatLevel()}, gear {string.Join(' ', game.Equipment.Equipped.OfType<EquipmentItem>()
            .Select(static item => $"{item.Tier}+{item.Grade}/{item.Level}"))}"
        + $", mastery {Get<MasteryManager>().Trees
            .Sum(static tree => tree.Nodes.Sum(static node => node.GetLevel()))}, statues {Get<StatueManager>().GetTotalLevel()}"
        + $", artifacts {Get<ArtifactManager>().Artifacts.Sum(ArtifactManager.GetGrade)}, workshop {Get<SpiritStoneManager>().Workshop.Level}"
        + $", runes {Get<RuneManager>().GetRuneList().Sum(static rune => rune.Level)}, relics {Get<RelicManager>().GetRelicList()
            .Sum(static relic => relic.SaveData?.Level ?? 0)}"
        + $", hero {Get<CharacterManager>().GetCurrentSelectedCharacter()!.Level}";

    private static T Get<T>() where T : class => Main.Instance.Get<T>();

    private static string DescribeUnspent(ItemManager items) => string.Join(' ', Enum.GetValues<CurrencyType>().Distinct()
        .Where(currency => currency is not (CurrencyType.None or CurrencyType.Energy) && items.Get(currency) > 0)
        .Select(currency => $"{currency}:{items.Get(currency).GetUnitString()}"));
}
