namespace Quorvane.Progression;

/// <summary>Trees of nodes that raise stats and skills for mastery potions.</summary>
public sealed class MasteryManager(ItemManager itemManager, QuestManager questManager, StatManager statManager)
    : ISaveHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    public const CurrencyType LevelUpCurrency = CurrencyType.MasteryPotion;

    private readonly ReactiveProperty<bool> _isBadge = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    /// <summary>In the order of <see cref="MasterySaveData.Trees"/>.</summary>
    public IReadOnlyList<MasteryTree> Trees { get; } =
    [
        new("WeaponMastery"),
        new("ElementalMastery", hasTab: false),
        new("FireMastery", SkillAttribute.Fire),
        new("IceMastery", SkillAttribute.Ice),
        new("LightningMastery", SkillAttribute.Lightning),
        new("WindMastery", SkillAttribute.Wind),
        new("LightMastery", SkillAttribute.Light),
        new("DarkMastery", SkillAttribute.Dark),
    ];

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public bool IsCoreBlocked(MasteryData node) => TreeOf(node)?.IsCoreBlocked(node) is true;

    public bool CanLevelUp(MasteryData node) =>
        node.SaveData is not null && !node.IsMaxLevel() && node.CheckAvailable() && !IsCoreBlocked(node);

    /// <summary>Buys the next level; false if that fails. Only a lack of potions shows a notice.</summary>
    public bool MasteryUp(MasteryData node)
    {
        var price = node.GetPrice();
        if (!CanLevelUp(node) || !itemManager.CheckAmount(LevelUpCurrency, price, showNotice: true))
            return false;
        itemManager.Use(LevelUpCurrency, price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MasteryUpgrade);
        node.LevelUp();
        questManager.UpdateProgress(QuestType.UpgradeMastery, 1);
        CheckBadge();
        statManager.ScheduleUpdate();
        return true;
    }

    /// <summary>Resets a node and all descendants that this locks, and refunds the potions.</summary>
    public BigInteger ResetMastery(MasteryData node)
    {
        if (node.GetLevel() == 0)
            return 0;
        BigInteger refund = node.Reset(resetLevel: true) + ResetLocked(node.Children);
        itemManager.Add(LevelUpCurrency, refund, ActionLogType.Reset, ActionLogDetailType.Acquire, ItemTrace.MasteryReset);
        CheckBadge();
        statManager.ScheduleUpdate();
        return refund;
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge() => CheckBadge(itemManager.Get(LevelUpCurrency));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var playData = saveData.PlayData;
        playData.Mastery ??= new MasterySaveData();
        playData.Mastery.Initialize();
        foreach (var (tree, records) in Trees.Zip(playData.Mastery.Trees))
            tree.Bind(records!);
        _currencyDisposable?.Dispose();
        _currencyDisposable = itemManager.SubscribeCurrency(LevelUpCurrency, CheckBadge);
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        foreach (var (tree, records) in Trees.Zip(source.Mastery?.Trees ?? []))
        {
            if (records is null)
                continue;
            if (tree.Element is not SkillAttribute.None)
                contentStat.MasteryPoints[tree.Element] = tree.GetTotalPrice(records);
            foreach (var (node, record) in tree.Nodes.Zip(records))
            {
                if (record is { Level: > 0 })
                    Apply(node.Stat, node.GetStat(record.Level), contentStat);
            }
        }
    }

    public void Dispose()
    {
        _currencyDisposable?.Dispose();
        foreach (var tree in Trees)
            tree.Dispose();
    }

    private static void Apply(MasteryStat stat, float value, ContentStat contentStat)
    {
        switch (stat.Type)
        {
            case MasteryStatType.Stat:
                contentStat.Mastery[stat.StatType] = contentStat.Mastery.GetValueOrDefault(stat.StatType) + value;
                break;
            case MasteryStatType.Skill:
                contentStat.MasterySkill[stat.SkillName] = contentStat.MasterySkill.GetValueOrDefault(stat.SkillName) + MathF.Round(value);
                break;
            case MasteryStatType.SkillModifier:
                SkillModifier.FindOrAdd(contentStat.MasterySkillModifier, stat.SkillName).SetStat(stat.StatType, value);
                break;
        }
    }

    /// <summary>Nodes still unlocked by another path keep their levels; their children are checked too.</summary>
    private static int ResetLocked(IEnumerable<MasteryData> nodes)
    {
        var refund = 0;
        foreach (var node in nodes)
        {
            if (node.GetLevel() > 0 && !node.CheckAvailable())
                refund += node.Reset(resetLevel: true);
            refund += ResetLocked(node.Children);
        }
        return refund;
    }

    private MasteryTree? TreeOf(MasteryData node) => Trees.FirstOrDefault(tree => tree.Nodes.Contains(node));

    private void CheckBadge(BigInteger potions)
    {
        foreach (var tree in Trees)
            tree.CheckBadge(potions);
        _isBadge.Value = _contentLockManager?.IsLocked(ViewLocale.UpgradeCharacteristic) is not true
            && Trees.Any(tree => tree.HasTab && tree.OnIsBadge.CurrentValue);
    }
}
