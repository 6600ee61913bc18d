using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>Pieces of the same tier, grade and key. Strings hold a value per piece, comma-separated, in the same order.</summary>
public sealed class EquipCompactSave : ICachesJson
{
    /// <summary>The source of the strings.</summary>
    private Piece[] _pieces = [];

    [JsonProperty("f_cnt")] public int Count { get; set; }
    [JsonProperty("a_id")] public string Ids { get; set; } = "";
    [JsonProperty("b_lv")] public string Levels { get; set; } = "";
    [JsonProperty("c_eq")] public string Equipped { get; set; } = "";
    [JsonProperty("d_as")] public string Ascensions { get; set; } = "";
    [JsonProperty("e_lk")] public string Locked { get; set; } = "";

    /// <summary>Never reset: changed groups are new objects.</summary>
    [JsonIgnore] public string? CachedJson { get; set; }

    public static EquipCompactSave Of(List<EquipmentSave> pieces) => new()
    {
        _pieces = [.. pieces.Select(static piece => new Piece(piece))],
        Count = pieces.Count,
        Ids = Join(pieces, static piece => piece.Id),
        Levels = Join(pieces, static piece => piece.Level),
        Equipped = Join(pieces, static piece => piece.IsEquipped ? 1 : 0),
        Ascensions = Join(pieces, static piece => piece.Ascension),
        Locked = Join(pieces, static piece => piece.IsLocked ? 1 : 0),
    };

    /// <summary>Restores the pieces; none if the key is unknown.</summary>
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

    /// <summary>Whether the strings still match the pieces.</summary>
    public bool Matches(List<EquipmentSave> pieces)
    {
        if (_pieces.Length != pieces.Count)
            return false;
        for (var i = 0; i < _pieces.Length; i++)
        {
            if (_pieces[i] != new Piece(pieces[i]))
                return false;
        }
        return true;
    }

    /// <summary>The game blocks while thousands of pieces are written, and most numbers have one digit.</summary>
    private static string Join(List<EquipmentSave> pieces, Func<EquipmentSave, long> getNumber)
    {
        const int maxLength = 21;
        Span<char> text = pieces.Count <= 32 ? stackalloc char[32 * maxLength] : new char[pieces.Count * maxLength];
        var length = 0;
        foreach (var piece in pieces)
        {
            var value = getNumber(piece);
            if (value is >= 0 and < 10)
            {
                text[length++] = (char)('0' + value);
            }
            else
            {
                value.TryFormat(text[length..], out var written, default, CultureInfo.InvariantCulture);
                length += written;
            }
            text[length++] = ',';
        }
        return text[..(length - 1)].ToString();
    }

    private readonly record struct Piece(long Id, int Level, bool IsEquipped, int Ascension, bool IsLocked)
    {
        public Piece(EquipmentSave piece) : this(piece.Id, piece.Level, piece.IsEquipped, piece.Ascension, piece.IsLocked)
        {
        }
    }
}
