using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>Pieces of the same tier, grade and key. Each text has one part a piece, joined by commas, in the same order.</summary>
public sealed class EquipCompactSave
{
    [JsonProperty("f_cnt")] public int Count { get; set; }
    [JsonProperty("a_id")] public string Ids { get; set; } = "";
    [JsonProperty("b_lv")] public string Levels { get; set; } = "";
    [JsonProperty("c_eq")] public string Equipped { get; set; } = "";
    [JsonProperty("d_as")] public string Ascensions { get; set; } = "";
    [JsonProperty("e_lk")] public string Locked { get; set; } = "";

    public static EquipCompactSave Of(IReadOnlyCollection<EquipmentSave> pieces) => new()
    {
        Count = pieces.Count,
        Ids = string.Join(',', pieces.Select(piece => piece.Id)),
        Levels = string.Join(',', pieces.Select(piece => piece.Level)),
        Equipped = string.Join(',', pieces.Select(piece => piece.IsEquipped ? 1 : 0)),
        Ascensions = string.Join(',', pieces.Select(piece => piece.Ascension)),
        Locked = string.Join(',', pieces.Select(piece => piece.IsLocked ? 1 : 0)),
    };

    /// <summary>The pieces again; none when the key names no equipment.</summary>
    public IEnumerable<EquipmentSave> ToPieces(string groupKey)
    {
        var (ids, levels, ascensions) = (Ids.Split(','), Levels.Split(','), Ascensions.Split(','));
        var (equipped, locked) = (Equipped.Split(','), Locked.Split(','));
        for (var i = 0; i < Math.Min(Count, ids.Length); i++)
        {
            var piece = new EquipmentSave
            {
                Id = ParseUtil.ParseLong(ids[i]),
                Level = ParseUtil.ParseInt(levels.ElementAtOrDefault(i) ?? "1"),
                IsEquipped = equipped.ElementAtOrDefault(i) == "1",
                Ascension = ParseUtil.ParseInt(ascensions.ElementAtOrDefault(i)),
                IsLocked = locked.ElementAtOrDefault(i) == "1",
                Amount = 1,
            };
            if (piece.SetKey(groupKey))
                yield return piece;
        }
    }
}
