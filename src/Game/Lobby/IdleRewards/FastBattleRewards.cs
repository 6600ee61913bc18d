namespace Quorvane.Lobby;

/// <summary>What fast battles bring: the rewards of a cleared chapter, without the fight.</summary>
public sealed class FastBattleRewards(BattleStageDataManager definitions, SkillManager skills, AbilityManager abilities)
{
    private const long BattleTime = 2 * TimeUtils.OneHourMillisecond;
    private const int HeroLevel = 18;
    private const int AugmentCount = 3;

    /// <summary>Enough samples for a stable average.</summary>
    private const int Samples = 20;

    /// <summary>Sampled once for runs of one kind, so that one more battle never shows fewer pages.</summary>
    private (SkillRun? Run, int Pages) _sampled;

    /// <summary>The rewards of some battles, for the caller to grant. For display, it lists everything that may drop.</summary>
    public List<ItemBase> GetSweepRewardsList(int chapter, bool isShowUI, int count)
    {
        var rewards = definitions.GetIdleRewardData(chapter, count * BattleTime, true, AdManager.Instance.HasRemoveAd(), isShowUI);
        var run = CreateRun(chapter);
        if (!isShowUI)
            return [.. rewards, .. SimulatePages(run, count)];
        if (count > 1)
            rewards.ForEach(reward => SetExpectedAmount(reward, count));
        if (_sampled.Run != run)
            _sampled = (run, SimulatePages(run, Samples).Sum(static page => (int)page.Amount));
        return [.. rewards, new SkillItem(null, null, _sampled.Pages * count / Samples, ItemType.SkillCodex)];
    }

    /// <summary>Sets the expected amount; one drop says little about many battles.</summary>
    private static void SetExpectedAmount(ItemBase reward, int count)
    {
        if (reward is not ItemBaseCountable { DropChance: > 0 and < 1 } countable || reward is not ItemRewardPreview preview)
            return;
        countable.SetAmount((BigInteger)Math.Round((double)countable.Amount * Math.Max(1, countable.DropChance * TriesIn(count))));
        preview.IsExpected = true;
    }

    private SkillRun CreateRun(int chapter) => new(HeroLevel, BattleContents.MainStage, chapter)
    {
        AugmentPickCount = abilities.ValueOf(AbilityType.PreSkillSelect) > 0 ? AugmentCount : 0,
        EquippedWeaponType = SkillName.Sword,
    };

    /// <summary>The skills the hero would learn in that many battles.</summary>
    private IEnumerable<SkillItem> SimulatePages(SkillRun run, int battles) => skills.SimulateSkillAcquireResultBulk(battles, run)
        .Where(acquired => skills.GetSkillRef(acquired.Key)?.IsCodexEligible() == true)
        .Select(acquired => new SkillItem(skills.GetSkillRef(acquired.Key), null, acquired.Value, ItemType.SkillCodex));

    /// <summary>The chance of at least one drop in that many battles.</summary>
    public static float GetSweepDisplayDropChance(float hourlyChance, int count) => hourlyChance <= 0 ? 0
        : 1 - MathF.Pow(1 - hourlyChance, TriesIn(count));

    private static int TriesIn(int count) => (int)BattleStageDataManager.GetIdleHours(count * BattleTime, AdManager.Instance.HasRemoveAd());
}
