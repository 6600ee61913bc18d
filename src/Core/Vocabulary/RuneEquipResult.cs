namespace Quorvane.Core;

/// <summary>Whether a rune fits a slot; the first reason against it is told.</summary>
public enum RuneEquipResult
{
    Success = 0,
    NotOwned,
    InvalidSlot,
    SlotLocked,
    TierMismatch,
    DuplicatedType,
}
