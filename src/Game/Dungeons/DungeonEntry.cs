namespace Quorvane.Dungeons;

/// <summary>
/// The way into one dungeon. A battle takes its ticket when it is won; a fast battle repeats the highest level won so far
/// and takes it at once.
/// </summary>
public sealed class DungeonEntry(BattleContents contents, StageManager stages, ItemManager items)
{
    private readonly Dungeon _dungeon = Dungeon.Of(contents);

    public BattleContents Contents => contents;

    public CurrencyType Ticket => _dungeon.Ticket;

    public BigInteger TicketsLeft => items.Get(Ticket);

    public bool NeedsTicket => _dungeon.NeedsTicket;

    /// <summary>Levels won.</summary>
    public int Cleared => stages.GetLevelsWon(contents);

    public int Levels => stages.Definitions.GetContentMaxLevel(contents);

    /// <summary>The level that waits, from 0; at the end the last one.</summary>
    public int Level => Math.Min(Cleared, Levels - 1);

    public bool IsScored => _dungeon.IsScored;

    public bool HasWaves => _dungeon.HasWaves;

    /// <summary>As the player counts: the level that waits, or how far he has got. The mine itself is as deep as he has fought.</summary>
    public int ShownLevel => IsScored || contents is BattleContents.Mine ? Cleared : Level + 1;

    /// <summary>How the player calls a level.</summary>
    public string NameOf(int level) => HasWaves ? $"{Lang.K.main_wave} {level}" : Lang.K.main_level(level);

    public int AdsLeft => stages.GetRemainTicketAd(contents);

    public bool OffersBattle => Cleared < Levels && !OffersAd;

    public bool OffersSweep => NeedsTicket && Cleared > 0 && !OffersAd;

    /// <summary>An advertisement gives the ticket that is missing.</summary>
    public bool OffersAd => NeedsTicket && AdsLeft > 0 && TicketsLeft <= 0;

    /// <summary>No ticket is left, nor a free one.</summary>
    public bool LacksTicket => NeedsTicket && TicketsLeft <= 0 && !OffersAd;

    /// <summary>How hard the waiting level is for this player.</summary>
    public DungeonOdds Odds => DungeonWinners.OddsOf(contents, Progress, Level + 1);

    /// <summary>Heroes grow on when no chapter is left: from then on, what they have won here counts if it asked for more.</summary>
    private float Progress => stages.Record?.ClearAllChapter == true
        ? Math.Max(stages.GetChaptersWon(), DungeonWinners.ChaptersFor(contents, Cleared)) : stages.GetChaptersWon();

    /// <summary>What winning a level can bring.</summary>
    public IReadOnlyList<RewardData> Preview(int level) => stages.Definitions.GetContentClearRewardData(contents, level, 0, true, true, false);

    /// <summary>Begins the battle behind a closed cover; false when the ticket is missing.</summary>
    public bool Enter()
    {
        if (NeedsTicket && !items.CheckAmount(Ticket, 1, showNotice: true))
            return false;
        var level = IsScored ? 0 : Level;
        return BattleEntrance.Current?.Enter(contents, level) is true;
    }

    /// <summary>Repeats the highest level won so many times, each for a ticket.</summary>
    public void Sweep(BigInteger times)
    {
        if (Cleared < 1 || times < 1 || !items.CheckAmount(Ticket, times, showNotice: true)
            || !items.Use(Ticket, times, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.DungeonClearReward))
            return;
        var rewards = Enumerable.Range(0, (int)times).SelectMany(_ => stages.GetFastBattleRewards(contents));
        var granted = items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.DungeonClearReward, true);
        Notices.Current?.Rewards(granted);
        EventTracker.StageSweep(contents, Cleared);
    }

    public void WatchAd()
    {
        if (AdsLeft > 0)
            AdManager.Instance.ShowReward(_ => TakeAdTicket(), contents.ToString());
    }

    private void TakeAdTicket()
    {
        if (stages.UseAdTicket(contents))
            items.Add(Ticket, 1, ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.DungeonAdReward, isNotice: true);
    }
}
