using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>Writes the stored form; also reads plain numbers and null.</summary>
public sealed class BigNumberJsonConverter : JsonConverter<BigNumber>
{
    public override void WriteJson(JsonWriter writer, BigNumber value, JsonSerializer serializer) =>
        writer.WriteValue(value.SaveString());

    public override BigNumber ReadJson(JsonReader reader, Type type, BigNumber existing, bool hasExisting, JsonSerializer serializer) =>
        BigNumber.LoadString(serializer.Deserialize<string>(reader));
}

/// <summary>Keeps whole numbers of any size as decimal text.</summary>
public sealed class BigIntegerJsonConverter : JsonConverter<BigInteger>
{
    public override void WriteJson(JsonWriter writer, BigInteger value, JsonSerializer serializer) =>
        writer.WriteValue(value.ToString(CultureInfo.InvariantCulture));

    public override BigInteger ReadJson(JsonReader reader, Type type, BigInteger existing, bool hasExisting, JsonSerializer serializer) =>
        serializer.Deserialize<string>(reader) is { } digits
            ? BigInteger.Parse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture)
            : BigInteger.Zero;
}

/// <summary>Reads ranking scores, which may be stored with a fraction, as whole numbers within 32 bits.</summary>
public sealed class TruncateIntConverter : JsonConverter<long>
{
    public override void WriteJson(JsonWriter writer, long value, JsonSerializer serializer) => writer.WriteValue(value);

    public override long ReadJson(JsonReader reader, Type type, long existing, bool hasExisting, JsonSerializer serializer) =>
        serializer.Deserialize<double?>(reader) is { } score ? (int)score : 0;
}
