namespace Quorvane.Economy;

/// <summary>What the player has equipped right now. Each service places its own records here and keeps them current.</summary>
public sealed class StatData : IStatData
{
    private const int RuneSlots = 3;

    /// <summary>By <see cref="EquipmentSlotType"/>; none where nothing is worn.</summary>
    public EquipmentSave?[] EquipmentData { get; } = new EquipmentSave?[EquipmentSlotTypeHelper.ValidLength];

    /// <summary>The stone in each piece of equipment.</summary>
    public SpiritStoneSave?[] EquippedStones { get; } = new SpiritStoneSave?[EquipmentSlotTypeHelper.ValidLength];

    public RuneItemSaveData?[] EquippedRunes { get; } = new RuneItemSaveData?[RuneSlots];

    public UpgradeSaveData Upgrade { get; set; } = new();

    /// <summary>Kept current, but not read by the game, which asks <see cref="CharacterManager.GetCurrentSelectedCharacter"/>.</summary>
    public CharacterDataContainer? SelectedCharacter { get; set; }

    public EquipmentKey GetWeaponKey() => EquipmentData[(int)EquipmentSlotType.Weapon]?.Key ?? 0;

    public UserSimpleStatData GetUserSimpleStatData() => new()
    {
        Equipments = Array.ConvertAll(EquipmentData, piece => piece?.ToSimpleData())!,
        SpiritStones = Array.ConvertAll(EquippedStones, stone => stone?.ToSimpleData())!,
        Runes = [.. EquippedRunes.OfType<RuneItemSaveData>().Where(rune => rune.EquippedSlot != 0).Select(rune => rune.ToSimpleData())],
        Upgrade = Upgrade.GetTotalStatLevel(),
    };
}
