namespace Quorvane.Progression;

public sealed partial class RuneManager
{
    private static readonly RuneSlot[] Slots = [RuneSlot.Left, RuneSlot.Right, RuneSlot.Center];

    public RuneItem? GetEquipped(RuneSlot slot) => slot is RuneSlot.None ? null : _runes.Values.FirstOrDefault(rune => rune.Slot == slot);

    public bool IsSlotUnlocked(RuneSlot slot) => IsSlotUnlocked(_saveData, slot);

    /// <summary>The center slot takes only SS runes.</summary>
    public static bool IsTierAllowed(Tier tier, RuneSlot slot) => slot is RuneSlot.Center ? tier is Tier.SS : tier is >= Tier.D and <= Tier.S;

    /// <summary>Ignores the rune now in the slot, as it will be replaced.</summary>
    public RuneEquipResult CanEquip(RuneItem? rune, RuneSlot slot) =>
        rune is not { IsOwned: true } ? RuneEquipResult.NotOwned
        : !slot.IsValid() ? RuneEquipResult.InvalidSlot
        : !IsSlotUnlocked(slot) ? RuneEquipResult.SlotLocked
        : !IsTierAllowed(rune.Tier, slot) ? RuneEquipResult.TierMismatch
        : _runes.Values.Any(other => other.SubType != rune.SubType && other.IsEquipped && other.Slot != slot && other.RuneType == rune.RuneType)
            ? RuneEquipResult.DuplicatedType
        : RuneEquipResult.Success;

    /// <summary>A rune worn elsewhere moves.</summary>
    public bool Equip(RuneItem rune, RuneSlot slot)
    {
        if (CanEquip(rune, slot) is not RuneEquipResult.Success)
            return false;
        GetEquipped(slot)?.SaveData!.EquippedSlot = 0;
        rune.SaveData!.EquippedSlot = (int)slot;
        ApplyEquippedRunes();
        return true;
    }

    public bool Unequip(RuneSlot slot)
    {
        if (GetEquipped(slot) is not { } rune)
            return false;
        rune.SaveData!.EquippedSlot = 0;
        ApplyEquippedRunes();
        return true;
    }

    public bool HasEquippableEmptySlot() => Slots.Any(slot => IsSlotUnlocked(slot) && GetEquipped(slot) is null && GetEquippable(slot).Any());

    /// <summary>The unworn runes that fit the slot.</summary>
    public IEnumerable<RuneItem> GetEquippable(RuneSlot slot) =>
        _runes.Values.Where(rune => !rune.IsEquipped && CanEquip(rune, slot) is RuneEquipResult.Success);

    private static bool IsSlotUnlocked(RuneSaveData record, RuneSlot slot) => slot switch
    {
        RuneSlot.Left => true,
        RuneSlot.Right => record.RightSlotUnlocked,
        RuneSlot.Center => record.CenterSlotUnlocked,
        _ => false,
    };

    /// <summary>The first S and SS runes unlock slots for good.</summary>
    private void UnlockSlots()
    {
        var bestTier = _runes.Values.Where(rune => rune.IsOwned).Select(rune => rune.Tier).DefaultIfEmpty(Tier.None).Max();
        _saveData.RightSlotUnlocked |= bestTier >= Tier.S;
        _saveData.CenterSlotUnlocked |= bestTier >= Tier.SS;
    }

    private void ApplyEquippedRunes()
    {
        UpdateStatData();
        statManager.ScheduleUpdate();
        CheckBadge();
    }

    private void UpdateStatData()
    {
        if (_statData is null)
            return;
        foreach (var slot in Slots)
            _statData.EquippedRunes[slot.ToIndex()] = GetEquipped(slot)?.SaveData;
    }
}
