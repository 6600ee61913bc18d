using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>All equipment. Ordinary pieces are stored in groups because there are thousands.</summary>
public sealed class EquipmentInventorySave
{
    private EquipmentSave?[]? _equipped;
    private Dictionary<string, EquipCompactSave> _unknownGroups = [];

    [JsonIgnore] public List<EquipmentSave> Equipments { get; set; } = [];

    /// <summary>The stored form of <see cref="Equipments"/>, updated on every write.</summary>
    [JsonProperty] private Dictionary<string, EquipCompactSave> EquipList { get; set; } = [];

    public List<EquipmentSave> promotions { get; set; } = [];

    /// <summary>The last id handed out.</summary>
    public long Total { get; set; }

    /// <summary>Merges undone by <c>DownGrade</c>, which is free; quests ignore as many new ones.</summary>
    public int UndoneMerges { get; set; }

    /// <summary>The piece worn in each slot; null before <see cref="InitializeEquippedEquipmentCache"/>.</summary>
    [JsonIgnore] public IReadOnlyList<EquipmentSave?>? EquippedEquipmentCache => _equipped;

    public void InitializeEquippedEquipmentCache() => _equipped = new EquipmentSave?[EquipmentSlotTypeHelper.ValidLength];

    public void SetEquippedEquipmentCache(EquipmentSlotType slotType, EquipmentSave? equipment)
    {
        if (_equipped is not null && slotType.IsValid())
            _equipped[(int)slotType] = equipment;
    }

    /// <summary>Groups unknown to this version are kept unchanged.</summary>
    [OnSerializing]
    private void Compact(StreamingContext context)
    {
        var previousGroups = EquipList;
        EquipList = new(_unknownGroups);
        var groups = new OrderedDictionary<(Tier, int, EquipmentKey), List<EquipmentSave>>();
        foreach (var piece in Equipments)
        {
            if (!groups.TryGetValue((piece.Tier, piece.Grade, piece.Key), out var group))
                groups.Add((piece.Tier, piece.Grade, piece.Key), group = []);
            group.Add(piece);
        }
        foreach (var group in groups.Values)
        {
            var key = group[0].GetKey();
            EquipList[key] = previousGroups.GetValueOrDefault(key) is { } previousGroup && previousGroup.Matches(group)
                ? previousGroup
                : EquipCompactSave.Of(group);
        }
    }

    [OnDeserialized]
    private void Expand(StreamingContext context)
    {
        _equipped = null;
        Equipments = [.. EquipList.SelectMany(group => group.Value.ToPieces(group.Key))];
        _unknownGroups = EquipList.Where(group => !new EquipmentSave().SetKey(group.Key)).ToDictionary();
    }
}
