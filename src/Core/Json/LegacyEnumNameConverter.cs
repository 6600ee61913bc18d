using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Quorvane.Core;

/// <summary>Stores enums by name, and still reads the names in older documents.</summary>
public sealed class LegacyEnumNameConverter : StringEnumConverter
{
    private static readonly Dictionary<Type, Dictionary<string, Enum>> LegacyNameMap = new()
    {
        [typeof(ViewLocale)] = new()
        {
            ["CharacterArtifact"] = ViewLocale.UpgradeArtifact,
            ["UpgradeRune"] = ViewLocale.CharacterRune,
            ["CharacterCharacter"] = ViewLocale.Character,
        },
    };

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) =>
        reader.Value is string name
        && LegacyNameMap.TryGetValue(Nullable.GetUnderlyingType(type) ?? type, out var names)
        && names.TryGetValue(name, out var current)
            ? current
            : base.ReadJson(reader, type, existing, serializer);
}
