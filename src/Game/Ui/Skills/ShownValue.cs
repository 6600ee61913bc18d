using System.Globalization;

namespace Quorvane.Ui;

/// <summary>A value inside a text: "{0}" in a sentence, which says itself what gets more or less; "{0:+}" where the sign has to tell.</summary>
internal sealed record ShownValue(float Value, string Unit) : IFormattable
{
    public const string Signed = "+";

    public static string Number(float value) => value.ToString("G6", CultureInfo.InvariantCulture);

    public string ToString(string? format, IFormatProvider? formatProvider = null) => format == Signed
        ? (Value > 0 ? "+" : "") + Number(Value) + Unit
        : Number(Math.Abs(Value)) + Unit;
}
