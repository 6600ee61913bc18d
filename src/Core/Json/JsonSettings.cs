using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>The settings for all of the game's JSON: tables, saves, documents and logs.</summary>
public static class JsonSettings
{
    public static JsonSerializerSettings DictionarySettings { get; } = new()
    {
        Formatting = Formatting.Indented,
        Converters = [new BigIntegerJsonConverter(), new LegacyEnumNameConverter(), new DataConverter()],
        FloatFormatHandling = FloatFormatHandling.DefaultValue,
        FloatParseHandling = FloatParseHandling.Double,
        Culture = CultureInfo.InvariantCulture,
    };
}
