namespace Quorvane.Bench;

/// <summary>
/// A new account that plays the main stage by itself: it picks cards in one way, claims what it has earned and spends it on
/// stats and equipment between battles. Shows how hard the chapters are, for tuning their tables.
/// </summary>
internal static class NewPlayer
{
    /// <param name="players">How many accounts; more show how much chance decides.</param>
    /// <param name="battles">How many battles each of them fights.</param>
    /// <param name="way">In which they pick cards; see <see cref="Picker"/>.</param>
    /// <param name="dodges">Whether they run around bosses, or never move.</param>
    public static void Play(int players, int battles, string way, bool dodges)
    {
        Console.WriteLine("player battle chapter result  wave  level  minutes  damage/s  attack  hp  gold  least health  lost to boss  longest wait");
        for (var seed = 1; seed <= players; seed++)
        {
            using var game = new HeadlessGame(seed) { Dodges = dodges };
            using var picker = new Picker(way);
            for (var battle = 1; battle <= battles; battle++)
                Console.WriteLine($"{seed,6} {battle,6} {PlayOne(game)}");
        }
    }

    private static string PlayOne(HeadlessGame game)
    {
        var chapter = game.Stages.GetHighestStageChapter();
        Refill(game.Items);
        var hardships = new Hardships(game);
        var result = game.Play(BattleContents.MainStage, chapter, watch: hardships.Watch);
        var battle = BattleManager.Instance!;
        var minutes = battle.BattleElapsedTime / 60;
        var damage = game.Hero.SkillDamageMeter.TotalDamage / Math.Max(1, battle.BattleElapsedTime);
        var savings = new Savings(game);
        savings.ClaimChapterRewards();
        var gold = game.Items.Get(CurrencyType.Gold);
        savings.Upgrade();
        SpendStones(game);
        return $"{chapter + 1,7} {(result?.IsClear == true ? "won " : "lost")}  {battle.BattleWaveLevel,5}  {game.Hero.PlayerState.Level + 1,5}  {minutes,7:F1}"
            + $"  {damage.GetUnitString(0),8}  {Stat(StatType.Attack)}  {Stat(StatType.Hp)}  {gold}  {hardships.LeastHealth:P0}  {hardships.LostToBosses:P0}  {hardships.LongestWait:F0} s";

        static string Stat(StatType stat) => StatCalculator.GetStat(stat).GetUnitString(0);
    }

    /// <summary>Time has passed since the last battle.</summary>
    internal static void Refill(ItemManager items)
    {
        if (EnergyManager.MaxEnergy - items.Get(CurrencyType.Energy) is var missing && missing > 0)
            items.Add(CurrencyType.Energy, missing, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }

    /// <summary>Wears the best there is, and raises the lowest piece as long as that can be paid.</summary>
    private static void SpendStones(HeadlessGame game)
    {
        game.Equipment.MergeAll();
        game.Equipment.AutoEquip();
        while (game.Equipment.Equipped.OfType<EquipmentItem>().Where(game.Equipment.CanPayUpgrade).MinBy(piece => piece.Level) is { } piece)
        {
            if (piece.IsMaxLevel)
                game.Equipment.Ascend(piece);
            else
                game.Equipment.LevelUp(piece, 1);
        }
    }
}
