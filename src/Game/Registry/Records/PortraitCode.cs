namespace Quorvane.Registry;

/// <summary>The three parts of a portrait in one number, as other players receive them.</summary>
public static class PortraitCode
{
    public const int MaxPKey = 999;

    private const int ImageUnit = 1_000_000;
    private const int BackgroundUnit = 1_000;

    public static int Encode(int image, int background, int frame) => Clamp(image) * ImageUnit + Clamp(background) * BackgroundUnit + Clamp(frame);

    public static (int Image, int Background, int Frame) Decode(int code) => code < 0
        ? default
        : (Math.Min(code / ImageUnit, MaxPKey), code / BackgroundUnit % BackgroundUnit, code % BackgroundUnit);

    private static int Clamp(int key) => Math.Clamp(key, 0, MaxPKey);
}
