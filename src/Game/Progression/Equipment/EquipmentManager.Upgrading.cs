namespace Quorvane.Progression;

/// <summary>What upgrades cost, and what resets hand back.</summary>
public sealed partial class EquipmentManager
{
    /// <summary>How many levels the held stones can buy, up to the limit, and their price.</summary>
    public (int Count, BigInteger Price) GetLevelUpAllPrice(EquipmentItem piece, int maxLevel)
    {
        var heldStones = itemManager.Get(CurrencyType.UpgradeStone);
        var (count, price) = (0, BigInteger.Zero);
        while (piece.Level + count < maxLevel)
        {
            var nextPrice = price + EquipmentRules.GetLevelUpPriceForUpgradeStone(piece.Level + count);
            if (nextPrice > heldStones)
                break;
            (count, price) = (count + 1, nextPrice);
        }
        return (count, price);
    }

    /// <summary>Buys up to that many levels, as far as the ascension and the stones allow.</summary>
    public bool LevelUp(EquipmentItem piece, int count, bool showNotice = false)
    {
        var (affordable, price) = GetLevelUpAllPrice(piece, Math.Min(piece.MaxLevel, piece.Level + count));
        if (affordable == 0)
            return !piece.IsMaxLevel
                && itemManager.CheckAmount(CurrencyType.UpgradeStone, piece.LevelUpPrice, showNotice);
        itemManager.Use(CurrencyType.UpgradeStone, price, ActionLogType.Upgrade, ActionLogDetailType.Use,
            count == 1 ? ItemTrace.EquipmentLevelUp : ItemTrace.EquipmentLevelUpAll);
        piece.LevelUp(affordable);
        questManager.UpdateProgress(QuestType.EquipmentLevelUp, (int)piece.SubSlotType, affordable);
        FinishUpgrade();
        return true;
    }

    /// <summary>Call when the player is done with the piece.</summary>
    public void FinishInspection(EquipmentItem piece)
    {
        if (piece.CanAscension)
            _ascensionPending.OnNext(piece);
    }

    public bool Ascend(EquipmentItem piece, bool showNotice = false)
    {
        var price = piece.AscensionPrice;
        if (!piece.CanAscension || !itemManager.CheckAmount(CurrencyType.EquipmentRecipe, price, showNotice))
            return false;
        itemManager.Use(CurrencyType.EquipmentRecipe, price, ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.EquipmentAscensionUp);
        piece.AscensionUp();
        FinishUpgrade();
        return true;
    }

    /// <summary>The currencies that the piece's levels and ascensions have cost.</summary>
    public static List<ItemBase> GetLevelDownPrice(EquipmentItem piece)
    {
        var refund = new List<ItemBase>();
        if (piece.Level > 1)
            refund.Add(new CurrencyItem(CurrencyType.UpgradeStone,
                Enumerable.Range(1, piece.Level - 1).Sum(EquipmentRules.GetLevelUpPriceForUpgradeStone)));
        if (piece.Ascension > 0)
            refund.Add(new CurrencyItem(CurrencyType.EquipmentRecipe,
                Enumerable.Range(0, piece.Ascension).Sum(EquipmentRules.GetAscensionPriceForEquipmentRecipe)));
        return refund;
    }

    /// <summary>The generic ingredients that the piece's grades within its tier have cost.</summary>
    public static List<ItemBase> GetDownGradePrice(EquipmentItem piece) => piece.Grade > 0
        ? [GeneratePromotion(piece.EquipmentKey, piece.Tier, GradePrice(piece.Tier, piece.Grade))]
        : [];

    public static bool CanResetTier(EquipmentItem piece) => piece.Tier > Tier.A;

    /// <summary>The pieces of tier A and the generic ingredients that the piece's tiers above A have cost.</summary>
    public static List<ItemBase> GetTierResetPrice(EquipmentItem piece)
    {
        var refund = new List<ItemBase>();
        if (!CanResetTier(piece))
            return refund;
        var pieces = 1;
        for (var tier = piece.Tier - 1; tier >= Tier.A; tier--)
        {
            pieces *= 1 + EquipmentRules.GetTierUpIngredientCount(tier, tier.GetMaxGrade());
            refund.Insert(0, GeneratePromotion(piece.EquipmentKey, tier, pieces * GradePrice(tier, tier.GetMaxGrade())));
        }
        refund.Insert(0, CreateReturned(piece, Tier.A, pieces));
        return refund;
    }

    /// <summary>Whether the piece's tier is at least the worn one's, but its level lower.</summary>
    public bool CheckUpgradeTransfer(EquipmentItem piece) =>
        GetSlotEquipment(piece.SubSlotType) is { } worn && piece.Tier >= worn.Tier && piece.Level < worn.Level;

    /// <summary>Moves the worn piece's upgrades to a better one, as far as the refund pays for them.</summary>
    public bool UpgradeTransfer(EquipmentItem piece)
    {
        if (!CheckUpgradeTransfer(piece))
            return false;
        var worn = GetSlotEquipment(piece.SubSlotType)!;
        var (level, ascension) = (worn.Level, worn.Ascension);
        var refund = GetLevelDownPrice(worn);
        worn.InitLevel();
        itemManager.Add(refund, ActionLogType.Reset, ActionLogDetailType.Acquire, ItemTrace.EquipmentInitLevel, isMerge: true);
        var (count, price) = GetLevelUpAllPrice(piece, level);
        if (count > 0 && itemManager.Use(CurrencyType.UpgradeStone, price, ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.EquipmentLevelUpAll))
        {
            piece.SetLevel(piece.Level + count);
            questManager.UpdateProgress(QuestType.EquipmentLevelUp, count);
        }
        while (piece.Ascension < ascension && piece.CanAscension
            && itemManager.Use(CurrencyType.EquipmentRecipe, piece.AscensionPrice,
                ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.EquipmentAscensionUp))
            piece.AscensionUp();
        FinishUpgrade();
        return true;
    }

    private static int GradePrice(Tier tier, int grade) =>
        Enumerable.Range(0, grade).Sum(lowerGrade => EquipmentRules.GetTierUpIngredientCount(tier, lowerGrade));

    private void FinishUpgrade()
    {
        NotifyPiecesChanged();
        UpdateQuestEquippedLevelProgress();
        statManager.ScheduleUpdate();
    }
}
