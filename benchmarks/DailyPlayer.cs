namespace Quorvane.Bench;

/// <summary>
/// A player who looks in three times a day and never pays money: he claims what is due, uses his energy and tickets, and spends
/// what he has on everything that makes him stronger.
/// </summary>
/// <param name="rule">How he picks cards; see <see cref="Picker"/>.</param>
internal sealed class DailyPlayer(HeadlessGame game, string? rule = null)
{
    private const int VisitsPerDay = 3;
    private const int SecondsBetweenVisits = 24 * 3600 / VisitsPerDay;
    private const int EnergyBetweenVisits = (int)(SecondsBetweenVisits / EnergyManager.BaseEnergyRecoveryTime);

    private static readonly DateTimeOffset FirstDay = new(2026, 1, 5, 0, 0, 0, TimeSpan.Zero);

    private readonly AccountUpgrader _upgrader = new(game);

    /// <summary>Battles of the main stage fought today, and those won.</summary>
    public (int Fought, int Won) Battles { get; private set; }

    private ItemManager Items => game.Items;

    private static T Get<T>() where T : class => Main.Instance.Get<T>();

    /// <summary>Called after each battle of the main stage that he wins.</summary>
    public Action? Won { get; init; }

    /// <summary>The same for each that he loses.</summary>
    public Action? Lost { get; init; }

    /// <summary>The save of an account after this many days.</summary>
    public static string CreateSave(int seed, int days)
    {
        using var game = new HeadlessGame(seed);
        var player = new DailyPlayer(game);
        for (var day = 0; day < days; day++)
            player.PlayDay(day);
        return SaveText.SerializeToString(game.Save);
    }

    /// <param name="day">From 0.</param>
    public void PlayDay(int day)
    {
        using var picker = new Picker(rule);
        var today = FirstDay.AddDays(day).ToUnixTimeMilliseconds();
        Battles = default;
        TimeUtils.UpdateServerTime(today);
        Main.Instance.Reset(ResetCycle.Daily, today);
        if (day % 7 == 0)
            Main.Instance.Reset(ResetCycle.Weekly, today);
        if (day % 30 == 0)
            Main.Instance.Reset(ResetCycle.Monthly, today);
        var idle = new IdleRewards(game.Stages, Items, Get<QuestManager>());
        for (var visit = 0; visit < VisitsPerDay; visit++)
        {
            TimeUtils.UpdateServerTime(today + visit * SecondsBetweenVisits * 1000L);
            var missingEnergy = EnergyManager.MaxEnergy - (int)Items.Get(CurrencyType.Energy);
            Grant(CurrencyType.Energy, Math.Clamp(missingEnergy, 0, EnergyBetweenVisits));
            idle.Grant(idle.Draw());
            _upgrader.ClaimAndSpend();
            Fight();
            PlayDungeons();
            _upgrader.ClaimAndSpend();
        }
    }

    private void Grant(CurrencyType currency, int amount)
    {
        if (amount > 0)
            Items.Add(currency, amount, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }

    /// <summary>Fights until he loses, then spends what energy is left on fast battles.</summary>
    private void Fight()
    {
        var energy = new EnergyShop(Get<EnergyManager>(), Items, Get<QuestManager>());
        while (energy.AdsLeft > 0)
            energy.WatchAd();
        var chapterCount = game.Stages.Definitions.MainStageData.Count;
        while (Items.Get(CurrencyType.Energy) >= game.Stages.Definitions.GetBattleEnergy() && game.Stages.GetChaptersWon() < chapterCount)
        {
            var hasWon = game.Play(BattleContents.MainStage, game.Stages.GetHighestStageChapter())?.IsClear == true;
            Battles = (Battles.Fought + 1, Battles.Won + (hasWon ? 1 : 0));
            (hasWon ? Won : Lost)?.Invoke();
            _upgrader.ClaimAndSpend();
            if (!hasWon)
                break;
        }
        var rewards = new FastBattleRewards(game.Stages.Definitions, Get<SkillManager>(), Get<AbilityManager>());
        var fastBattles = new FastBattles(game.Stages, Items, Get<QuestManager>(), rewards);
        while (fastBattles.AdsLeft > 0)
            fastBattles.WatchAd();
        while (fastBattles.CanBuy && fastBattles.Buy(1))
        {
        }
    }

    /// <summary>Everything else that is unlocked, with the day's tickets.</summary>
    private void PlayDungeons()
    {
        // He has no partner where two are needed.
        foreach (var dungeon in Dungeon.All
            .Where(dungeon => dungeon is { NeedsTicket: true, HasWaves: false } && !Get<IContentLockManager>().IsLocked(dungeon.Locale)))
        {
            var (contents, entry) = (dungeon.Contents, new DungeonEntry(dungeon.Contents, game.Stages, Items));
            for (var hasLost = false; ;)
            {
                while (entry.OffersAd && entry.AdsLeft is var ads)
                {
                    entry.WatchAd();
                    if (entry.AdsLeft == ads)
                        break;
                }
                if (entry.TicketsLeft < 1)
                    break;
                if (entry.IsScored)
                    game.Play(contents, 0);
                else if (!hasLost && entry.LevelsWon < entry.LevelCount)
                    hasLost = game.Play(contents, entry.Level)?.IsClear != true;
                else if (entry.OffersSweep)
                    entry.Sweep(1);
                else
                    break;
            }
        }
        if (!Get<IContentLockManager>().IsLocked(ViewLocale.DungeonMine))
            PlayMine();
    }

    /// <summary>Goes as deep as he can, and opens what his pickaxes reach.</summary>
    private void PlayMine()
    {
        var (mine, entry) = (Get<MineManager>(), new DungeonEntry(BattleContents.Mine, game.Stages, Items));
        while (entry.LevelsWon < entry.LevelCount && game.Play(BattleContents.Mine, entry.Level)?.IsClear == true)
        {
        }
        Grant(CurrencyType.MinePickaxe, Math.Min(mine.GetMaxPickaxeAmount() - (int)Items.Get(CurrencyType.MinePickaxe),
            (int)(SecondsBetweenVisits / mine.GetPickaxRecoveryTime())));
        while (Items.Get(CurrencyType.MinePickaxe) > 0 && mine.GetNextTarget() is { } tile && mine.Strike(tile).Kind != default)
        {
        }
    }
}
