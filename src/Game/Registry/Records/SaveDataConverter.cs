using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Registry;

/// <summary>Reads a save leniently: an unknown value, such as a removed enum name, loses only that value, not the player's whole progress.</summary>
public sealed class SaveDataConverter : JsonConverter<SaveData>
{
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, SaveData? value, JsonSerializer serializer) => throw new NotSupportedException();

    public override SaveData? ReadJson(JsonReader reader, Type type, SaveData? existing, bool hasExisting, JsonSerializer serializer)
    {
        if (reader.TokenType is JsonToken.Null)
            return null;
        // Strings that look like dates must stay strings.
        reader.DateParseHandling = DateParseHandling.None;
        // Malformed JSON throws here.
        using var document = JObject.Load(reader).CreateReader();
        var save = new SaveData();
        CreateLenientSerializer().Populate(document, save);
        return save;
    }

    private static JsonSerializer CreateLenientSerializer()
    {
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        serializer.NullValueHandling = NullValueHandling.Ignore;
        serializer.Error += (_, args) =>
        {
            Log.Error($"[Save] Skipped an unreadable value: {args.ErrorContext.Path}");
            args.ErrorContext.Handled = true;
        };
        return serializer;
    }
}
