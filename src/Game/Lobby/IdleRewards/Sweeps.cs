namespace Quorvane.Lobby;

/// <summary>Chapters that the player has cleared can be swept: their rewards without the battle.</summary>
public sealed class Sweeps(BattleStageDataManager definitions, SkillManager skills, AbilityManager abilities)
{
    private const long SweepTime = 2 * TimeUtils.OneHourMillisecond;
    private const int SweepHeroLevel = 18;
    private const int SweepAugments = 3;

    /// <summary>So many show well enough how many pages one brings.</summary>
    private const int Samples = 20;

    /// <summary>What some sweeps of a chapter bring; the caller grants it. To show it, everything that chance may bring is listed.</summary>
    public List<ItemBase> GetSweepRewardsList(int chapter, bool isShowUI, int count)
    {
        var rewards = definitions.GetIdleRewardData(chapter, count * SweepTime, true, AdManager.Instance.HasRemoveAd(), isShowUI);
        if (!isShowUI)
            return [.. rewards, .. FindPages(chapter, count)];
        if (count > 1)
            rewards.ForEach(reward => ShowExpected(reward, count));
        return [.. rewards, new SkillItem(null, null, FindPages(chapter, Samples).Sum(static page => (int)page.Amount) * count / Samples, ItemType.SkillCodex)];
    }

    /// <summary>A single find says little about what several sweeps bring by chance.</summary>
    private static void ShowExpected(ItemBase reward, int count)
    {
        if (reward is not ItemBaseCountable { DropChance: > 0 and < 1 } find || reward is not ItemRewardPreview preview)
            return;
        find.SetAmount((BigInteger)Math.Round((double)find.Amount * Math.Max(1, find.DropChance * TriesIn(count))));
        preview.IsExpected = true;
    }

    /// <summary>The skills that the hero would learn in so many battles.</summary>
    private IEnumerable<SkillItem> FindPages(int chapter, int battles)
    {
        var hasAugments = abilities.ValueOf(AbilityType.PreSkillSelect) > 0;
        var run = new SkillRun(SweepHeroLevel, BattleContents.MainStage, chapter)
        {
            AugmentPickCount = hasAugments ? SweepAugments : 0,
            EquippedWeaponType = SkillName.Sword,
        };
        return skills.SimulateSkillAcquireResultBulk(battles, run)
            .Where(found => skills.GetSkillRef(found.Key)?.IsCodexEligible() == true)
            .Select(found => new SkillItem(skills.GetSkillRef(found.Key), null, found.Value, ItemType.SkillCodex));
    }

    /// <summary>The chance that something of an hourly chance comes in some sweeps.</summary>
    public static float GetSweepDisplayDropChance(float hourlyChance, int count) => hourlyChance <= 0 ? 0
        : 1 - MathF.Pow(1 - hourlyChance, TriesIn(count));

    private static int TriesIn(int count) => (int)BattleStageDataManager.GetIdleHours(count * SweepTime, AdManager.Instance.HasRemoveAd());
}
