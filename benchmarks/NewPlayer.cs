namespace Quorvane.Bench;

/// <summary>
/// A new account that plays the main stage by itself: it picks cards in one way, and between battles it opens its
/// chests and spends what was in them. Shows how hard the chapters are, for tuning their tables.
/// </summary>
internal static class NewPlayer
{
    /// <param name="players">How many accounts; with more, chance matters less.</param>
    /// <param name="battles">How many battles each of them fights.</param>
    /// <param name="rule">How they pick cards; see <see cref="Picker"/>.</param>
    /// <param name="gait">"still" to never move, "pauses" to walk and stand in turns; without one, they keep away from harm.</param>
    public static void Play(int players, int battles, string rule, string? gait)
    {
        Console.WriteLine(
            "player battle chapter result    wave  level  minutes  damage/s  attack  hp  gold  lowest health  lost to bosses  longest time without a hit");
        for (var seed = 1; seed <= players; seed++)
        {
            using var game = new HeadlessGame(seed) { Dodges = false };
            Action? walk = gait switch
            {
                null => new Footwork(game).KeepAway,
                "pauses" => new Footwork(game).Pause,
                "still" => null,
                _ => throw new ArgumentException($"Unknown way to move: '{gait}'. Use 'still' or 'pauses', or leave it out."),
            };
            using var picker = new Picker(rule) { FightsOn = true };
            for (var battle = 1; battle <= battles; battle++)
                Console.WriteLine($"{seed,6} {battle,6} {PlayOne(game, walk)}");
        }
    }

    private static string PlayOne(HeadlessGame game, Action? walk)
    {
        var chapter = game.Stages.GetHighestStageChapter();
        Refill(game.Items);
        var hardships = new Hardships(game);
        var result = game.Play(BattleContents.MainStage, chapter, watch: () =>
        {
            walk?.Invoke();
            hardships.Watch();
        });
        var battle = BattleManager.Instance!;
        var minutes = battle.BattleElapsedTime / 60;
        var damage = game.Hero.SkillDamageMeter.TotalDamage / Math.Max(1, battle.BattleElapsedTime);
        var savings = new Savings(game);
        savings.ClaimChapterRewards();
        var gold = game.Items.Get(CurrencyType.Gold);
        savings.Grow();
        return $"{chapter + 1,7} {(result?.IsClear == true ? "won    " : game.Hero.IsDead ? "died   " : "timeout")}  {battle.BattleWaveLevel,5}  {game.Hero.PlayerState.Level + 1,5}  {minutes,7:F1}"
            + $"  {damage.GetUnitString(0),8}  {Stat(StatType.Attack)}  {Stat(StatType.Hp)}  {gold}  {hardships.MinHealth:P0}  {hardships.LostToBosses:P0}  {hardships.MaxWait:F0} s";

        static string Stat(StatType stat) => StatCalculator.GetStat(stat).GetUnitString(0);
    }

    /// <summary>Refills energy as time would.</summary>
    internal static void Refill(ItemManager items)
    {
        if (EnergyManager.MaxEnergy - items.Get(CurrencyType.Energy) is var missing && missing > 0)
            items.Add(CurrencyType.Energy, missing, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }
}
