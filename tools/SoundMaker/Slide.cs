using System.Globalization;

namespace Quorvane.SoundMaker;

/// <summary>A frequency, or a slide from one to another: "440" or "440>880".</summary>
internal readonly record struct Slide(double From, double To)
{
    public static Slide Read(string text)
    {
        var ends = text.Split('>');
        return new Slide(Number(ends[0]), Number(ends[^1]));
    }

    public double At(double progress) => From == To ? From : From * Math.Pow(To / From, progress);

    public static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
