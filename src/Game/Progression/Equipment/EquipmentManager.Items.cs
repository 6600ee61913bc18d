namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    private static readonly Dictionary<EquipmentType, (QuestType Normal, QuestType Superior)> QuestsOfType = new()
    {
        [EquipmentType.Sword] = (QuestType.GetSword, QuestType.GetSSword),
        [EquipmentType.Bow] = (QuestType.GetBow, QuestType.GetSBow),
        [EquipmentType.Shield] = (QuestType.GetShield, QuestType.GetSShield),
        [EquipmentType.Dagger] = (QuestType.GetDagger, QuestType.GetSDagger),
        [EquipmentType.Armor] = (QuestType.GetArmor, QuestType.GetSArmor),
        [EquipmentType.Helmet] = (QuestType.GetHelmet, QuestType.GetSHelmet),
        [EquipmentType.Gloves] = (QuestType.GetGlove, QuestType.GetSGlove),
        [EquipmentType.Ring] = (QuestType.GetRing, QuestType.GetSRing),
        [EquipmentType.Amulet] = (QuestType.GetAmulet, QuestType.GetSAmulet),
    };

    /// <summary>Returns the owned pieces themselves, so that callers can work on them.</summary>
    public List<ItemBase> Add(ItemBase item) => item switch
    {
        EquipmentItem { IsPromotion: true } promotion => AddPromotion(promotion.EquipmentKey, promotion.Tier, promotion.Amount),
        EquipmentItem piece when !_pieces.ContainsKey(piece.Id) =>
            AddPieces(piece.EquipmentKey, piece.Tier, piece.Grade, piece.Amount, piece.IsReturned),
        _ => [],
    };

    public List<ItemBase> Add(RewardData reward)
    {
        if (KeyOf(reward) is not { } key)
            return [];
        var amount = reward.Amount.ToBigInteger();
        return key.IsPromotion()
            ? AddPromotion(key, reward.Tier, amount)
            : AddPieces(key, reward.Tier, reward.Grade, amount, isReturned: false);
    }

    public void Use(ItemBase item)
    {
        if (item is not EquipmentItem equipment)
            return;
        if (equipment.IsPromotion)
            UsePromotion(equipment);
        else if (_pieces.GetValueOrDefault(equipment.Id) is { } piece)
            RemovePiece(piece);
        MarkInventoryChanged();
    }

    public ItemBase? ConvertToDisplayItem(RewardData reward)
    {
        if (KeyOf(reward) is not { } key)
            return null;
        if (key.IsPromotion())
            return GeneratePromotion(key, reward.Tier, reward.Amount.ToBigInteger());
        var piece = GenerateEquipment(key, reward.Tier, reward.Grade);
        piece?.SetAmount(reward.Amount.ToBigInteger());
        return piece;
    }

    private static EquipmentKey? KeyOf(RewardData reward)
    {
        if (reward.ItemType is not ItemType.Equipments)
            return null;
        if (Enum.TryParse<EquipmentKey>(reward.SubType, ignoreCase: true, out var key) && (key.IsEquipment() || key.IsPromotion()))
            return key;
        Log.Error($"[Equipment] Not an equipment key: {reward.SubType}");
        return null;
    }

    public BigInteger CountOwned(ItemBase item) =>
        item is EquipmentItem { IsPromotion: true } stack ? GetPromotion(stack.SubSlotType, stack.Tier)?.Amount ?? 0 : item.Amount;

    private List<ItemBase> AddPromotion(EquipmentKey key, Tier tier, BigInteger amount)
    {
        var added = GeneratePromotion(key, tier, amount);
        if (added.SubSlotType is EquipmentSlotType.None)
        {
            Log.Error($"[Equipment] Merge ingredient without a slot: {key}");
            return [];
        }
        if (GetPromotion(added.SubSlotType, tier) is { } stack)
        {
            stack.Add(added.Amount);
        }
        else
        {
            stack = (EquipmentItem)added.Clone();
            _promotions.Add((stack.SubSlotType, tier), stack);
            _save.promotions.Add(stack.SaveData);
        }
        MarkInventoryChanged();
        return [added];
    }

    private void UsePromotion(EquipmentItem used)
    {
        if (GetPromotion(used.SubSlotType, used.Tier) is not { } stack)
            return;
        stack.Use(used.Amount);
        if (stack.Amount > 0)
            return;
        _promotions.Remove((stack.SubSlotType, stack.Tier));
        _save.promotions.Remove(stack.SaveData);
    }

    private List<ItemBase> AddPieces(EquipmentKey key, Tier tier, int grade, BigInteger amount, bool isReturned)
    {
        var added = new List<ItemBase>();
        for (var remaining = BigInteger.Max(1, amount); remaining > 0 && GenerateEquipment(key, tier, grade) is { } piece; remaining--)
        {
            piece.SaveData.Id = ++_save.Total;
            _pieces.Add(piece.Id, piece);
            _save.Equipments.Add(piece.SaveData);
            if (!isReturned)
                CountAcquisition(piece);
            added.Add(piece);
        }
        MarkInventoryChanged();
        return added;
    }

    private void RemovePiece(EquipmentItem piece)
    {
        if (piece.IsEquipped)
            UnEquip(piece.SubSlotType);
        _pieces.Remove(piece.Id);
        _save.Equipments.Remove(piece.SaveData);
    }

    /// <summary>Only fresh pieces count: higher grades are merged from them.</summary>
    private void CountAcquisition(EquipmentItem piece)
    {
        if (piece.Grade != 0)
            return;
        codexManager.OnEquipmentAcquired(piece.Key, piece.Tier, 1);
        if (piece.Tier < Tier.A)
            return;
        var (normal, superior) = QuestsOfType[piece.EquipmentType];
        questManager.UpdateProgress(piece.IsSuperior ? superior : normal, (int)piece.Tier, 1);
        if (piece is { IsSuperior: true, Tier: Tier.A })
            EventTracker.GetSEpicEquipment(piece.EquipmentKey);
        _rareFound.OnNext(piece);
    }

    private void MarkInventoryChanged()
    {
        Revision++;
        _mergeStock = null;
        _hasBagChanged = true;
    }
}
