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
    private static readonly JsonSerializer Logs = CreateSerializer(new AmountsConverter());
    private static readonly JsonSerializer Saves = CreateSerializer(new LogConverter());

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
            ?? JsonSettings.DictionarySettings.Converters.FirstOrDefault(converter => converter.CanConvert(type));
    }

    /// <summary>The item logs are half of a save, but only few of them change between two saves.</summary>
    private sealed class LogConverter : JsonConverter<LogItem>
    {
        public override bool CanRead => false;

        public override void WriteJson(JsonWriter writer, LogItem? log, JsonSerializer serializer) =>
            writer.WriteRawValue(log!.Written ??= Form(log, Logs).ToString());

        public override LogItem? ReadJson(JsonReader reader, Type type, LogItem? existing, bool hasExisting, JsonSerializer serializer) =>
            throw new NotSupportedException();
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
