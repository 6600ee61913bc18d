namespace Quorvane.Registry;

public static class UserStatSourceDataFactory
{
    /// <summary>Everything in a save that makes up the hero's stats; the records are shared, not copied.</summary>
    public static UserStatSourceData From(SaveData saveData)
    {
        var playData = saveData.PlayData;
        var source = new UserStatSourceData
        {
            Codex = saveData.PlayDataExt.Codex,
            Mastery = playData.Mastery,
            Upgrade = playData.Upgrade,
            Characters = playData.Characters,
            Artifact = playData.Artifact,
            Statue = playData.Statue,
            Rune = playData.Rune,
            Relic = playData.Relic,
        };
        if (saveData.ItemData.Equip is { } inventory)
            source.EquippedEquipments.AddRange((inventory.EquippedEquipmentCache ?? inventory.Equipments)
                .OfType<EquipmentSave>().Where(equipment => equipment.IsEquipped));
        if (saveData.ItemData.SpiritStone?.Stones is { } stones)
            source.EquippedSpiritStones.AddRange(stones.Values.Where(stone => stone.Equipped));
        return source;
    }
}
