using Newtonsoft.Json;

namespace Quorvane.Registry;

public sealed class RelicSaveData
{
    public List<RelicItemSaveData> relicList { get; set; } = [];
    public RelicKey EquippedKey { get; set; } = RelicKey.None;
}

public sealed class RelicItemSaveData
{
    [JsonConstructor]
    public RelicItemSaveData()
    {
    }

    public RelicItemSaveData(RelicItemSaveData? other)
    {
        if (other is not null)
            (Key, Level, Tier, Exp, SkillLevel) = (other.Key, other.Level, other.Tier, other.Exp, other.SkillLevel);
    }

    public RelicKey Key { get; set; }
    public int Level { get; set; }
    public int Tier { get; set; }
    public int Exp { get; set; }
    public int SkillLevel { get; set; }
    public bool IsOwned => Level > 0;
}
