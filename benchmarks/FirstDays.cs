namespace Quorvane.Bench;

/// <summary>An account lives through its first days, and a referee watches every frame of its battles.</summary>
internal static class FirstDays
{
    public static Dictionary<string, string> Play(int seed, int days)
    {
        using var game = new HeadlessGame(seed);
        var today = 0;
        IRule[] rules = [new SteadySkills(), new Wallet(), new Bag()];
        var referee = new Referee(() => $"account {seed}, day {today + 1}, {Describe(BattleManager.Instance!)}") { Rules = rules };
        game.AfterFrame = referee.CheckRules;
        var (player, arenaPlayer) = (new DailyPlayer(game, "chance"), new ArenaPlayer(game));
        for (; today < days; today++)
        {
            player.PlayDay(today);
            arenaPlayer.PlayDay(extraMatches: 3);
        }
        return referee.Findings;
    }

    private static string Describe(BattleManager battle) =>
        $"{battle.BattleContents} {battle.BattleLevel + 1}, wave {battle.BattleWaveLevel + 1}, {battle.BattleElapsedTime:0} s, with {string.Join(' ',
            battle.Player!.OwnSkills.Keys)}";
}
