using Newtonsoft.Json;

namespace Quorvane.Registry;

public sealed class EquipmentSave
{
    [JsonConstructor]
    public EquipmentSave()
    {
    }

    /// <summary>A copy that has no id yet and isn't locked.</summary>
    public EquipmentSave(EquipmentSave? other)
    {
        if (other is null)
            return;
        (Key, Tier, Grade, Ascension, Level) = (other.Key, other.Tier, other.Grade, other.Ascension, other.Level);
        (IsEquipped, Amount) = (other.IsEquipped, other.Amount);
    }

    /// <summary>A piece that another player wears.</summary>
    public EquipmentSave(EquipmentSaveSimple simple)
    {
        (Key, Tier, Grade, Ascension, Level) = (simple.Key, simple.Tier, simple.Grade, simple.Ascension, simple.Level);
        IsEquipped = true;
    }

    public EquipmentKey Key { get; set; }
    public long Id { get; set; } = -1;
    [JsonProperty("equip")] public bool IsEquipped { get; set; }
    [JsonProperty("lock")] public bool IsLocked { get; set; }
    public Tier Tier { get; set; }
    public int Grade { get; set; }
    public int Ascension { get; set; }
    [JsonProperty("lv")] public int Level { get; set; } = 1;
    public int Amount { get; set; }

    /// <summary>The key of a group of stored pieces, such as "S-3-Sword_Superior_1".</summary>
    public string GetKey() => $"{Tier}-{Grade}-{Key}";

    /// <summary>Parses what <see cref="GetKey"/> wrote; false if it names no equipment.</summary>
    public bool SetKey(string text)
    {
        if (text.Split('-') is not [var tier, var grade, var key])
            return false;
        var equipmentKey = ParseUtil.ParseEnum<EquipmentKey>(key);
        if (equipmentKey is EquipmentKey.None)
            return false;
        (Key, Tier, Grade) = (equipmentKey, ParseUtil.ParseEnum<Tier>(tier), ParseUtil.ParseInt(grade));
        return true;
    }

    public EquipmentSaveSimple ToSimpleData() =>
        new() { Key = Key, Tier = Tier, Grade = Grade, Ascension = Ascension, Level = Level };
}

/// <summary>A piece as other players see it.</summary>
public sealed class EquipmentSaveSimple
{
    public EquipmentKey Key { get; set; }
    public Tier Tier { get; set; }
    public int Grade { get; set; }
    public int Ascension { get; set; }
    [JsonProperty("lv")] public int Level { get; set; } = 1;
}
