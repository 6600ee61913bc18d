using System.Globalization;

namespace Quorvane.Core;

/// <summary>A value inside a text: "{0}" if the sentence itself says more or less, "{0:+}" if the sign has to.</summary>
public sealed record ShownValue(float Value, string Unit = "") : IFormattable
{
    public const string Signed = "+";

    /// <summary>A share of something, or what is added to it.</summary>
    public static ShownValue Share(float share) => new(100 * share, Lang.K.main_only_percent);

    public static ShownValue Seconds(float seconds) => new(seconds, Lang.K.main_only_second);

    public static ShownValue Of(StatType stat, float value) => new(stat.IsPercentageExposeStat() ? 100 * value : value, stat.GetFormat());

    /// <summary>The same number, for things that go only to enemies not targeted yet.</summary>
    public ShownValue ForOthers() => this with { Unit = Lang.K.main_skill_for_others(Unit) };

    /// <summary>Three digits, or as many as the whole number has.</summary>
    public static string FormatNumber(float value) => value.ToString(Math.Abs(value) >= 100 ? "F0" : "G3", CultureInfo.InvariantCulture);

    public string ToString(string? format, IFormatProvider? formatProvider = null) => format == Signed
        ? (Value > 0 ? "+" : "") + FormatNumber(Value) + Unit
        : FormatNumber(Math.Abs(Value)) + Unit;
}
