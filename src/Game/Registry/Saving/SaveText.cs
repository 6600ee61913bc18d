using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quorvane.Registry;

/// <summary>
/// Writes the save as the shared settings do, but without line breaks, and with each type's converter looked up once
/// instead of once a value: the game stands still while this text is formed.
/// </summary>
public static class SaveText
{
    private static readonly JsonSerializer Parts = CreateSerializer(new AmountsConverter());
    private static readonly JsonSerializer Saves = CreateSerializer(new KeptTextConverter());

    public static string Write(SaveData save) => Form(save).ToString();

    /// <summary>In pieces, because one large piece of memory would take as long as the writing; another thread may join them.</summary>
    public static StringBuilder Form(SaveData save) => Form(save, Saves);

    private static StringBuilder Form(object saved, JsonSerializer serializer)
    {
        var text = new StringBuilder();
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = Formatting.None };
        serializer.Serialize(writer, saved);
        return text;
    }

    private static JsonSerializer CreateSerializer(JsonConverter own)
    {
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        serializer.Formatting = Formatting.None;
        serializer.Converters.Clear();
        serializer.ContractResolver = new ConverterResolver(own);
        return serializer;
    }

    private sealed class ConverterResolver(JsonConverter own) : DefaultContractResolver
    {
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            base.ResolveContractConverter(type)
            ?? (own.CanConvert(type) ? own : null)
            ?? (type.IsEnum ? new NameConverter(type) : null)
            ?? JsonSettings.DictionarySettings.Converters.FirstOrDefault(converter => converter.CanConvert(type));
    }

    /// <summary>Item logs and equipment are most of a save, but only few of them change between two saves.</summary>
    private sealed class KeptTextConverter : JsonConverter
    {
        public override bool CanRead => false;

        public override bool CanConvert(Type type) => typeof(IKeepsText).IsAssignableFrom(type);

        public override void WriteJson(JsonWriter writer, object? part, JsonSerializer serializer) =>
            writer.WriteRawValue(((IKeepsText)part!).Written ??= Form(part, Parts).ToString());

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>Thousands of names, each of them looked up once.</summary>
    private sealed class NameConverter(Type type) : JsonConverter
    {
        private static readonly JsonConverter Common = JsonSettings.DictionarySettings.Converters.OfType<LegacyEnumNameConverter>().Single();

        private readonly ConcurrentDictionary<object, string> _names = [];

        public override bool CanRead => false;

        public override bool CanConvert(Type other) => other == type;

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteRawValue(_names.GetOrAdd(value!, static name => JsonConvert.SerializeObject(name, Common)));

        public override object? ReadJson(JsonReader reader, Type other, object? existing, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>Thousands of amounts by source.</summary>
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
