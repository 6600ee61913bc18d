namespace Quorvane.Progression;

/// <summary>Resets of owned pieces. Each returns what was granted; the resulting piece stays worn or locked.</summary>
public sealed partial class EquipmentManager
{
    /// <summary>What <see cref="DownGrade"/> refunds: the piece at its tier's first grade, and the cost of its grades and levels.</summary>
    public static List<ItemBase> GetDownGradeRefund(EquipmentItem piece) => piece.Grade == 0
        ? []
        : [CreateReturned(piece, piece.Tier, 1), .. GetDownGradePrice(piece), .. GetLevelDownPrice(piece)];

    public static List<ItemBase> GetTierResetRefund(EquipmentItem piece) => CanResetTier(piece)
        ? [.. GetTierResetPrice(piece), .. GetDownGradePrice(piece), .. GetLevelDownPrice(piece)]
        : [];

    public List<ItemBase> InitLevel(EquipmentItem piece)
    {
        if (!Owns(piece))
            return [];
        var refund = GetLevelDownPrice(piece);
        piece.InitLevel();
        NotifyPiecesChanged();
        statManager.ScheduleUpdate();
        return itemManager.Add(refund, ActionLogType.Reset, ActionLogDetailType.Acquire, ItemTrace.EquipmentInitLevel, isMerge: true);
    }

    public List<ItemBase> DownGrade(EquipmentItem piece)
    {
        var granted = Replace(piece, GetDownGradeRefund(piece), ItemTrace.EquipmentDownGrade);
        if (granted.Count > 0)
            _save.UndoneMerges += piece.Grade;
        return granted;
    }

    /// <summary>Breaks down a piece above tier A, for one hammer.</summary>
    public List<ItemBase> ResetTier(EquipmentItem piece)
    {
        if (!Owns(piece) || !CanResetTier(piece) || !itemManager.CheckAmount(CurrencyType.EquipmentResetHammer, 1, showNotice: true))
            return [];
        itemManager.Use(CurrencyType.EquipmentResetHammer, 1, ActionLogType.Reset, ActionLogDetailType.Use, ItemTrace.EquipmentReset);
        return Replace(piece, GetTierResetRefund(piece), ItemTrace.EquipmentReset);
    }

    private static EquipmentItem CreateReturned(EquipmentItem piece, Tier tier, int amount) =>
        new(piece.MetaData, new EquipmentSave { Key = piece.EquipmentKey, Tier = tier, Amount = amount }) { IsReturned = true };

    private List<ItemBase> Replace(EquipmentItem piece, List<ItemBase> refund, ItemTrace trace)
    {
        if (!Owns(piece) || refund.Count == 0)
            return [];
        var wasEquipped = piece.IsEquipped;
        itemManager.Use(piece, ActionLogType.Reset, ActionLogDetailType.Use, trace);
        var granted = itemManager.Add(refund, ActionLogType.Reset, ActionLogDetailType.Acquire, trace, isMerge: true);
        if (granted.OfType<EquipmentItem>().FirstOrDefault(item => item.EquipmentKey == piece.EquipmentKey) is not { } returned)
            return granted;
        LockItem(returned, piece.IsLocked);
        if (wasEquipped)
            Equip(returned);
        return granted;
    }
}
