namespace Quorvane.Registry;

public static class UserStatSourceDataFactory
{
    /// <summary>Everything in a save that makes up the hero's stats; the records are shared, not copied.</summary>
    public static UserStatSourceData From(SaveData saveData)
    {
        var play = saveData.PlayData;
        var source = new UserStatSourceData
        {
            Codex = saveData.PlayDataExt.Codex,
            Mastery = play.Mastery,
            Upgrade = play.Upgrade,
            Characters = play.Characters,
            Artifact = play.Artifact,
            Statue = play.Statue,
            Rune = play.Rune,
            Relic = play.Relic,
        };
        if (saveData.ItemData.Equip is { } inventory)
            source.EquippedEquipments.AddRange((inventory.EquippedEquipmentCache ?? inventory.Equipments).OfType<EquipmentSave>().Where(piece => piece.IsEquipped));
        if (saveData.ItemData.SpiritStone?.Stones is { } stones)
            source.EquippedSpiritStones.AddRange(stones.Values.Where(stone => stone.Equipped));
        return source;
    }
}
