using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Registry;

/// <summary>
/// Reads a save so that a value it doesn't understand, such as a name that no longer exists, costs that value alone
/// and not everything else the player has.
/// </summary>
public sealed class SaveDataConverter : JsonConverter<SaveData>
{
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, SaveData? value, JsonSerializer serializer) => throw new NotSupportedException();

    public override SaveData? ReadJson(JsonReader reader, Type type, SaveData? existing, bool hasExisting, JsonSerializer serializer)
    {
        if (reader.TokenType is JsonToken.Null)
            return null;
        // Texts that look like a date have to stay as they are.
        reader.DateParseHandling = DateParseHandling.None;
        // Broken JSON fails here, as a whole.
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
            Log.Error($"[Save] Left out what can't be read: {args.ErrorContext.Path}");
            args.ErrorContext.Handled = true;
        };
        return serializer;
    }
}
