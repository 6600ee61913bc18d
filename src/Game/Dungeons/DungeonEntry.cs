namespace Quorvane.Dungeons;

/// <summary>
/// The way into one dungeon. A battle costs its ticket only when it ends in a victory, or in co-op after a survived wave;
/// a fast battle repeats the highest level won and costs it at once.
/// </summary>
public sealed class DungeonEntry(BattleContents contents, StageManager stages, ItemManager items)
{
    private readonly Dungeon _dungeon = Dungeon.Of(contents);

    public BattleContents Contents => contents;

    public CurrencyType Ticket => _dungeon.Ticket;

    public BigInteger TicketsLeft => items.Get(Ticket);

    public bool NeedsTicket => _dungeon.NeedsTicket;

    /// <summary>In a dungeon with waves, the most waves won.</summary>
    public int LevelsWon => stages.GetLevelsWon(contents);

    public int LevelCount => stages.Definitions.GetContentMaxLevel(contents);

    /// <summary>The next level, from 0; at the end the last one.</summary>
    public int Level => Math.Min(LevelsWon, LevelCount - 1);

    public bool IsScored => _dungeon.IsScored;

    public bool HasWaves => _dungeon.HasWaves;

    /// <summary>The level to show, from 1: the next one, but in scored dungeons and the mine the highest won.</summary>
    public int ShownLevel => IsScored || contents is BattleContents.Mine ? LevelsWon : Level + 1;

    /// <summary>A level's display name.</summary>
    public string NameOf(int level) => HasWaves ? $"{Lang.K.main_wave} {level}" : Lang.K.main_level(level);

    public int AdsLeft => stages.GetRemainTicketAd(contents);

    public bool OffersBattle => LevelsWon < LevelCount && !OffersAd;

    public bool OffersSweep => NeedsTicket && LevelsWon > 0 && !OffersAd;

    /// <summary>Whether an ad can replace the missing ticket.</summary>
    public bool OffersAd => NeedsTicket && AdsLeft > 0 && TicketsLeft <= 0;

    /// <summary>No ticket is left, even for an ad.</summary>
    public bool LacksTicket => NeedsTicket && TicketsLeft <= 0 && !OffersAd;

    /// <summary>How hard the next level is for this player.</summary>
    public DungeonOdds Odds => DungeonWinners.OddsOf(contents, ChapterProgress, Level + 1);

    /// <summary>Heroes keep growing after the last chapter: from then on, levels won here count if they are harder.</summary>
    private float ChapterProgress => stages.HasWonAllChapters
        ? Math.Max(stages.GetChaptersWon(), DungeonWinners.ChaptersFor(contents, LevelsWon)) : stages.GetChaptersWon();

    /// <summary>What winning a level can bring.</summary>
    public IReadOnlyList<RewardData> PreviewRewards(int level) => stages.Definitions.GetContentClearRewardData(contents, level, 0, true, true, false);

    /// <summary>Starts the battle; false without a ticket, or if the screen is already about to change.</summary>
    public bool Enter()
    {
        if (NeedsTicket && !items.CheckAmount(Ticket, 1, showNotice: true))
            return false;
        var level = IsScored ? 0 : Level;
        return BattleEntrance.Current?.Enter(contents, level) is true;
    }

    /// <summary>Repeats the highest level won, each time for a ticket.</summary>
    public void Sweep(BigInteger times)
    {
        if (LevelsWon < 1 || times < 1 || !items.CheckAmount(Ticket, times, showNotice: true)
            || !items.Use(Ticket, times, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.DungeonClearReward))
            return;
        var rewards = Enumerable.Range(0, (int)times).SelectMany(_ => stages.GetDungeonFastBattleRewards(contents));
        var granted = items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.DungeonClearReward, true);
        Notices.Current?.ShowRewards(granted);
        EventTracker.StageSweep(contents, LevelsWon);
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
