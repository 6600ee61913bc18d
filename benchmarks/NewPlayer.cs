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
    /// <param name="movement">"still" to never move, "pauses" to walk and stand in turns; without one, they keep away from harm.</param>
    public static void Play(int players, int battles, string rule, string? movement)
    {
        Console.WriteLine(
            "player battle chapter result    wave  level  minutes  damage/s  attack  hp  gold  lowest health  lost to bosses  longest time without a hit");
        for (var seed = 1; seed <= players; seed++)
        {
            using var game = new HeadlessGame(seed) { Dodges = false };
            Action? walk = movement switch
            {
                null => new HeroMovement(game).AvoidDanger,
                "pauses" => new HeroMovement(game).WalkAndStand,
                "still" => null,
                _ => throw new ArgumentException($"Unknown way to move: '{movement}'. Use 'still' or 'pauses', or leave it out."),
            };
            using var picker = new Picker(rule) { RevivesHero = true };
            for (var battle = 1; battle <= battles; battle++)
                Console.WriteLine($"{seed,6} {battle,6} {PlayBattle(game, walk)}");
        }
    }

    private static string PlayBattle(HeadlessGame game, Action? walk)
    {
        var chapter = game.Stages.GetHighestStageChapter();
        RefillEnergy(game.Items);
        var difficulty = new DifficultyMeter(game);
        var result = game.Play(BattleContents.MainStage, chapter, watch: () =>
        {
            walk?.Invoke();
            difficulty.Watch();
        });
        var battle = BattleManager.Instance!;
        var minutes = battle.BattleElapsedTime / 60;
        var damage = game.Hero.SkillDamageMeter.TotalDamage / Math.Max(1, battle.BattleElapsedTime);
        var upgrader = new AccountUpgrader(game);
        upgrader.ClaimChapterRewards();
        var gold = game.Items.Get(CurrencyType.Gold);
        upgrader.SpendAll();
        return $"{chapter + 1,7} {(result?.IsClear == true ? "won    " : game.Hero.IsDead ? "died   " : "timeout")}  {battle.BattleWaveLevel,5}  {game.Hero.PlayerState.Level + 1,5}  {minutes,7:F1}"
            + $"  {damage.GetUnitString(0),8}  {Stat(StatType.Attack)}  {Stat(StatType.Hp)}  {gold}  {difficulty.MinHealth:P0}  {difficulty.LostToBosses:P0}  {difficulty.MaxWait:F0} s";

        static string Stat(StatType stat) => StatCalculator.GetStat(stat).GetUnitString(0);
    }

    /// <summary>Refills energy as time would.</summary>
    internal static void RefillEnergy(ItemManager items)
    {
        if (EnergyManager.MaxEnergy - items.Get(CurrencyType.Energy) is var missing && missing > 0)
            items.Add(CurrencyType.Energy, missing, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }
}
