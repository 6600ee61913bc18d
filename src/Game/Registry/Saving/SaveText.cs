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
    private const int UsualLength = 1 << 19;

    private static readonly ConverterResolver Resolver = new();

    public static string Write(SaveData save)
    {
        var text = new StringBuilder(UsualLength);
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = Formatting.None };
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        serializer.Formatting = Formatting.None;
        serializer.Converters.Clear();
        serializer.ContractResolver = Resolver;
        serializer.Serialize(writer, save);
        return text.ToString();
    }

    private sealed class ConverterResolver : DefaultContractResolver
    {
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            base.ResolveContractConverter(type)
            ?? (type == typeof(Dictionary<ItemTrace, BigInteger>) ? new AmountsConverter() : null)
            ?? JsonSettings.DictionarySettings.Converters.FirstOrDefault(converter => converter.CanConvert(type));
    }

    /// <summary>The item logs are half of a save: thousands of amounts by source.</summary>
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
