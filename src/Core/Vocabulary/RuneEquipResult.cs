namespace Quorvane.Core;

/// <summary>Whether a rune fits a slot, or the first reason why not.</summary>
public enum RuneEquipResult
{
    Success = 0,
    NotOwned,
    InvalidSlot,
    SlotLocked,
    TierMismatch,
    DuplicatedType,
}
