using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The pixels of a sprite: always on its page in memory, and on the graphics card while they are seen.</summary>
internal sealed class Cell(CardSheets sheets, SKImage page, SKRectI source)
{
    private const int MaxHalvings = 3;

    /// <summary>Sprites drawn below this scale flicker unless they are halved first.</summary>
    private const float Small = 0.5f;

    private readonly CardPlace?[] _places = new CardPlace?[MaxHalvings + 1];

    public SKRectI Source => source;

    /// <summary>The place on the card for this scale, 1 being the size on the page; null until it is put there.</summary>
    public CardPlace? Find(float scale)
    {
        if (_places[HalvingsFor(scale)] is not { IsGone: false } place)
            return null;
        place.SeenIn = sheets.Frame;
        return place;
    }

    public CardPlace Put(GRRecordingContext card, float scale)
    {
        var place = _places[HalvingsFor(scale)] = sheets.Put(card, page, source, HalvingsFor(scale));
        place.SeenIn = sheets.Frame;
        return place;
    }

    private static int HalvingsFor(float scale) => scale >= Small ? 0 : Math.Clamp((int)MathF.Round(-MathF.Log2(scale)), 1, MaxHalvings);
}
