using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>Reads untyped documents into dictionaries, lists and plain values.</summary>
public sealed class DataConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => typeof(IDictionary<string, object>).IsAssignableFrom(type);

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) => ReadValue(reader);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    private static object? ReadValue(JsonReader reader)
    {
        while (reader.TokenType == JsonToken.Comment)
        {
            if (!reader.Read())
                throw new JsonSerializationException("Unexpected Token when converting IDictionary<string, object>");
        }
        return reader.TokenType switch
        {
            JsonToken.StartObject => ReadObject(reader),
            JsonToken.StartArray => ReadArray(reader),
            JsonToken.Integer or JsonToken.Float or JsonToken.String or JsonToken.Boolean
                or JsonToken.Null or JsonToken.Undefined or JsonToken.Date or JsonToken.Bytes => reader.Value,
            var other => throw new JsonSerializationException($"Unexpected token when converting IDictionary<string, object>: {other}"),
        };
    }

    private static Dictionary<string, object?> ReadObject(JsonReader reader)
    {
        var members = new Dictionary<string, object?>();
        while (ReadNext(reader) != JsonToken.EndObject)
        {
            if (reader.TokenType == JsonToken.Comment)
                continue;
            var name = (string)reader.Value!;
            ReadNext(reader);
            members[name] = ReadValue(reader);
        }
        return members;
    }

    private static List<object?> ReadArray(JsonReader reader)
    {
        var elements = new List<object?>();
        while (ReadNext(reader) != JsonToken.EndArray)
        {
            if (reader.TokenType != JsonToken.Comment)
                elements.Add(ReadValue(reader));
        }
        return elements;
    }

    private static JsonToken ReadNext(JsonReader reader) => reader.Read()
        ? reader.TokenType
        : throw new JsonSerializationException("Unexpected end when reading IDictionary<string, object>");
}
