using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quorvane.Registry;

/// <summary>
/// Writes the save like the shared settings, but without line breaks and with
/// converters looked up once per type, not per value: the game blocks while this runs.
/// </summary>
public static class SaveText
{
    private static readonly JsonSerializer PartSerializer = CreateSerializer(new AmountsConverter());
    private static readonly JsonSerializer SaveSerializer = CreateSerializer(new CachedJsonConverter());

    public static string SerializeToString(SaveData save) => Serialize(save).ToString();

    /// <summary>In chunks, because one large allocation would take as long as the writing; another thread may join them.</summary>
    public static StringBuilder Serialize(SaveData save) => Serialize(save, SaveSerializer);

    private static StringBuilder Serialize(object saved, JsonSerializer serializer)
    {
        var text = new StringBuilder();
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = Formatting.None };
        serializer.Serialize(writer, saved);
        return text;
    }

    private static JsonSerializer CreateSerializer(JsonConverter converter)
    {
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        serializer.Formatting = Formatting.None;
        serializer.Converters.Clear();
        serializer.ContractResolver = new ConverterResolver(converter);
        return serializer;
    }

    private sealed class ConverterResolver(JsonConverter converter) : DefaultContractResolver
    {
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            base.ResolveContractConverter(type)
            ?? (converter.CanConvert(type) ? converter : null)
            ?? (type.IsEnum ? new EnumNameConverter(type) : null)
            ?? JsonSettings.DictionarySettings.Converters.FirstOrDefault(converter => converter.CanConvert(type));
    }

    /// <summary>Item logs and equipment make up most of a save, but few of them change between saves.</summary>
    private sealed class CachedJsonConverter : JsonConverter
    {
        public override bool CanRead => false;

        public override bool CanConvert(Type type) => typeof(ICachesJson).IsAssignableFrom(type);

        public override void WriteJson(JsonWriter writer, object? part, JsonSerializer serializer) =>
            writer.WriteRawValue(((ICachesJson)part!).CachedJson ??= Serialize(part, PartSerializer).ToString());

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>Caches enum names: a save contains thousands.</summary>
    private sealed class EnumNameConverter(Type type) : JsonConverter
    {
        private static readonly JsonConverter SharedConverter = JsonSettings.DictionarySettings.Converters.OfType<LegacyEnumNameConverter>().Single();

        private readonly ConcurrentDictionary<object, string> _names = [];

        public override bool CanRead => false;

        public override bool CanConvert(Type other) => other == type;

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteRawValue(_names.GetOrAdd(value!, static name => JsonConvert.SerializeObject(name, SharedConverter)));

        public override object? ReadJson(JsonReader reader, Type other, object? existing, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>A fast path for item amounts by source: a save contains thousands.</summary>
    private sealed class AmountsConverter : JsonConverter<Dictionary<ItemTrace, BigInteger>>
    {
        private static readonly Dictionary<ItemTrace, string> Names =
            Enum.GetValues<ItemTrace>().Distinct().ToDictionary(trace => trace, trace => trace.ToString());

        public override bool CanRead => false;

        public override void WriteJson(JsonWriter writer, Dictionary<ItemTrace, BigInteger>? amounts, JsonSerializer serializer)
        {
            writer.WriteStartObject();
            foreach (var (trace, amount) in amounts!)
            {
                writer.WritePropertyName(Names.GetValueOrDefault(trace) ?? trace.ToString(), escape: false);
                writer.WriteValue(amount.ToString(CultureInfo.InvariantCulture));
            }
            writer.WriteEndObject();
        }

        public override Dictionary<ItemTrace, BigInteger>? ReadJson(JsonReader reader, Type type,
            Dictionary<ItemTrace, BigInteger>? existing, bool hasExisting, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
