namespace Quorvane.Bench;

/// <summary>Claims whatever is due and turns it into strength, without much thought.</summary>
internal sealed class AccountUpgrader(HeadlessGame game)
{
    private ItemManager Items => game.Items;

    private static T Get<T>() where T : class => Main.Instance.Get<T>();

    private static bool IsUnlocked(ViewLocale content) => !Get<IContentLockManager>().IsLocked(content);

    public void ClaimAndSpend()
    {
        ClaimRewards();
        SpendAll();
    }

    /// <summary>Spends only what he has, on everything that makes him stronger.</summary>
    public void SpendAll()
    {
        if (IsUnlocked(ViewLocale.Shop))
            Summon();
        Equip();
        UpgradeStats();
        if (IsUnlocked(ViewLocale.UpgradeArtifact))
            CollectArtifacts();
        if (IsUnlocked(ViewLocale.UpgradeStatue))
            while (Get<StatueManager>().Create() is not null)
            {
            }
        while (Get<MasteryManager>() is var mastery
            && mastery.Trees.SelectMany(static tree => tree.Nodes).FirstOrDefault(mastery.CanLevelUp) is { } node
            && mastery.MasteryUp(node))
        {
        }
        if (IsUnlocked(ViewLocale.CharacterWorkshop))
            CraftStones();
        if (IsUnlocked(ViewLocale.CharacterRune))
            ExcavateRunes();
        LevelUpHeroes();
        LevelUpRelics();
    }

    public void ClaimChapterRewards()
    {
        while (game.Stages.Record!.LatestChapterReward is var next && game.Stages.CheckChapterReward(next))
        {
            Items.Add(game.Stages.Definitions.GetChapterRewardData(next)!.Rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.UnitTest);
            game.Stages.GetChapterReward();
        }
    }

    /// <summary>Keeps raising the first stat that can still rise, which is where the hand leads newcomers.</summary>
    private void UpgradeStats()
    {
        while (UpgradeManager.UpgradeStatTypes.Any(CanUpgrade))
            game.Upgrades.UpgradeStat(UpgradeManager.UpgradeStatTypes.First(CanUpgrade));

        bool CanUpgrade(StatType stat) => game.Upgrades.CanUpgradeStat(stat, showNotice: false);
    }

    private void ClaimRewards()
    {
        ClaimChapterRewards();
        var daily = Get<DailyQuestManager>();
        foreach (var quest in daily.QuestDataTable.Where(static quest => quest.GetRemainClearCount() > 0))
            daily.GetDailyQuest(quest);
        daily.GetAllDailyProgressReward();
        daily.GetAllWeeklyProgressReward();
        Get<RepeatQuestManager>().ClaimAllCompleted();
        var beginnerQuests = Get<Quest7DaysEventManager>();
        for (var day = 1; day <= beginnerQuests.GetOpenDays(); day++)
            beginnerQuests.ObtainDayQuests(day);
        beginnerQuests.ObtainTotalReward();
        for (var day = 1; day <= Math.Min(Get<CheckIn7EventManager>().GetLoginDays(), CheckIn7EventManager.Days); day++)
            Get<CheckIn7EventManager>().ObtainRewards(day);
        foreach (var pass in Get<PassManager>().Passes)
            Get<PassManager>().Claim(pass);
        var codex = Get<CodexManager>();
        codex.ClaimMonsterRewards();
        foreach (var collection in Enum.GetValues<CollectionType>().SelectMany(codex.GetCollections))
            while (codex.CanLevelUp(collection) && codex.TryLevelUp(collection))
            {
            }
    }

    /// <summary>Gems go into the best boxes, ten at a time.</summary>
    private void Summon()
    {
        var shop = Get<EquipmentShopManager>();
        while (shop.OpenFree().Count + shop.OpenAdvancedForAd().Count + shop.OpenHeroForAd().Count > 0)
        {
        }
        while (Items.Get(CurrencyType.EquipCommonKey) > 0 && shop.Open(shop.GetAdvancedOffer()).Count > 0)
        {
        }
        while (Items.Get(CurrencyType.EquipGoldenKey) > 0 && shop.Open(shop.GetHeroOffer()).Count > 0)
        {
        }
        foreach (var count in new[] { 10, 1 })
            while (shop.GetLegendaryOffer(count) is var offer && (count > 1 || offer.Currency is not CurrencyType.Gem)
                && Items.Get(offer.Currency) >= offer.Price && shop.Open(offer).Count > 0)
            {
            }
    }

    /// <summary>Equips the best pieces, and upgrades the lowest one for as long as he can pay.</summary>
    private void Equip()
    {
        game.Equipment.MergeAll();
        game.Equipment.AutoEquip();
        foreach (var worn in game.Equipment.Equipped.OfType<EquipmentItem>().ToList())
            Merge(worn);
        while (game.Equipment.Equipped.OfType<EquipmentItem>().Where(game.Equipment.CanPayUpgrade).MinBy(item => item.Level) is { } item)
        {
            if (!(item.IsMaxLevel ? game.Equipment.Ascend(item) : game.Equipment.LevelUp(item, 1)))
                break;
        }
    }

    /// <summary>Merges what fits into a worn piece.</summary>
    private void Merge(EquipmentItem worn)
    {
        for (var target = worn; game.Equipment.CanMerge(target);)
        {
            var needed = EquipmentRules.GetTierUpIngredientCount(target.Tier, target.Grade);
            var ingredients = game.Equipment.Inventory.Concat(game.Equipment.Promotions)
                .Where(item => item != target && !item.IsEquipped && game.Equipment.CheckMerge(target, item))
                .OrderBy(static item => item.Level).Take(needed).ToList();
            if (ingredients.Count < needed || game.Equipment.Merge(target, ingredients) is not { } merged)
                return;
            target = merged.Merged;
        }
    }

    private static void CollectArtifacts()
    {
        var (artifacts, boxes) = (Get<ArtifactManager>(), Get<ArtifactBoxManager>());
        foreach (var tier in Enum.GetValues<ArtifactBoxTier>())
            if (boxes.GetArtifactBoxCount(tier) is > 0 and var count)
                boxes.OpenArtifactBox(tier, (int)count);
        boxes.GetAllBonusBoxes();
        foreach (var artifact in artifacts.Artifacts)
            while (artifacts.CheckAvailableLevelUp(artifact, showNotice: false) && artifacts.LevelUp(artifact))
            {
            }
    }

    private static void CraftStones()
    {
        var workshop = Get<SpiritStoneManager>();
        while (workshop.PendingStone is not null || workshop.Craft(showNotice: false) is not null)
        {
            var stone = workshop.PendingStone!;
            if (!workshop.CheckSlotLock(stone.EquipSlotType) && !stone.IsEquipped
                && (workshop.GetEquippedStone(stone.EquipSlotType) is not { } worn || workshop.GetPower(stone) > workshop.GetPower(worn)))
                workshop.Equip(stone);
            if (workshop.PendingStone is { } unused)
                workshop.Dismantle(unused);
        }
    }

    private void ExcavateRunes()
    {
        var (runes, excavation) = (Get<RuneManager>(), Get<RuneExcavationManager>());
        while (excavation.HasActiveBoard || Items.Get(CurrencyType.RunePickaxe) is var pickaxes
            && pickaxes > 0 && excavation.StartExcavation(pickaxes >= 5 ? 5 : 1))
        {
            for (var cell = 0; excavation.HasActiveBoard; cell++)
                excavation.TryOpenTile(cell);
        }
        while (excavation.HasClaimableReward && excavation.ClaimNextLevelReward().Count > 0)
        {
        }
        runes.LevelUpAll();
        foreach (var slot in new[] { RuneSlot.Left, RuneSlot.Right, RuneSlot.Center }.Where(runes.IsSlotUnlocked))
            if (runes.GetEquippable(slot).MaxBy(static rune => (rune.Tier, rune.Level)) is { } best
                && (runes.GetEquipped(slot) is not { } worn || worn.Tier < best.Tier))
                runes.Equip(best, slot);
    }

    private static void LevelUpHeroes()
    {
        var heroes = Get<CharacterManager>();
        while (heroes.CharacterLevelUp(heroes.GetCurrentSelectedCharacter()!.Key))
        {
        }
    }

    private static void LevelUpRelics()
    {
        var relics = Get<RelicManager>();
        foreach (var relic in relics.GetRelicList())
        {
            relics.CompleteChallenge(relic);
            relics.LevelUpMax(relic);
        }
        if (relics.GetEquipped() is null && relics.GetRelicList().FirstOrDefault(RelicManager.IsOwned) is { } first)
            relics.Equip(first);
    }
}
