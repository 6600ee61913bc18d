namespace Quorvane.Registry;

/// <summary>The parts of the player's portrait: chosen and unlocked.</summary>
public sealed class PortraitSaveData
{
    public Dictionary<PortraitType, int> Selected { get; set; } = [];
    public Dictionary<PortraitType, List<int>> Unlocked { get; set; } = [];

    public int GetUsed(PortraitType type) => Selected.GetValueOrDefault(type);

    /// <summary>False when there can be no such part.</summary>
    public bool SetUse(PortraitType type, int key)
    {
        if (!IsValid(type, key))
            return false;
        Selected[type] = key;
        return true;
    }

    public bool IsUnlockedStored(PortraitType type, int key) => Unlocked.GetValueOrDefault(type)?.Contains(key) ?? false;

    /// <summary>False when the part is unlocked already or can't exist.</summary>
    public bool Unlock(PortraitType type, int key)
    {
        if (!IsValid(type, key) || IsUnlockedStored(type, key))
            return false;
        if (!Unlocked.TryGetValue(type, out var keys))
            Unlocked[type] = keys = [];
        keys.Add(key);
        return true;
    }

    /// <summary>All three parts in one number, as other players receive them.</summary>
    public int GetPortraitCode() =>
        PortraitCode.Encode(GetUsed(PortraitType.PortraitImage), GetUsed(PortraitType.PortraitBackground), GetUsed(PortraitType.PortraitFrame));

    private static bool IsValid(PortraitType type, int key) =>
        type is >= PortraitType.PortraitImage and <= PortraitType.PortraitFrame && key is >= 0 and <= PortraitCode.MaxPKey;
}
