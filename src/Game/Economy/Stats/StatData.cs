namespace Quorvane.Economy;

/// <summary>What the player currently has equipped. Each service keeps its own records here up to date.</summary>
public sealed class StatData : IStatData
{
    private const int RuneSlotCount = 3;

    /// <summary>By <see cref="EquipmentSlotType"/>; null for empty slots.</summary>
    public EquipmentSave?[] EquipmentData { get; } = new EquipmentSave?[EquipmentSlotTypeHelper.ValidLength];

    /// <summary>By <see cref="SkillAttribute"/>.</summary>
    public SpiritStoneSave?[] EquippedStones { get; } = new SpiritStoneSave?[SkillAttributeExtensions.ElementCount];

    public RuneItemSaveData?[] EquippedRunes { get; } = new RuneItemSaveData?[RuneSlotCount];

    public UpgradeSaveData Upgrade { get; set; } = new();

    /// <summary>Kept up to date, but the game reads <see cref="CharacterManager.GetCurrentSelectedCharacter"/> instead.</summary>
    public CharacterDataContainer? SelectedCharacter { get; set; }

    public EquipmentKey GetWeaponKey() => EquipmentData[(int)EquipmentSlotType.Weapon]?.Key ?? 0;

    public UserSimpleStatData GetUserSimpleStatData() => new()
    {
        Equipments = Array.ConvertAll(EquipmentData, equipment => equipment?.ToSimpleData())!,
        SpiritStones = Array.ConvertAll(EquippedStones, stone => stone?.ToSimpleData())!,
        Runes = [.. EquippedRunes.OfType<RuneItemSaveData>().Where(rune => rune.EquippedSlot != 0).Select(rune => rune.ToSimpleData())],
        Upgrade = Upgrade.GetTotalStatLevel(),
    };
}
