using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The pixels of a sprite: always on its page in memory, and on the graphics card while they are seen.</summary>
internal sealed class Cell(CardSheets sheets, SKImage page, SKRectI source)
{
    private const int MostHalvings = 3;

    /// <summary>Pictures shown smaller than this flicker when they aren't halved first.</summary>
    private const float Small = 0.5f;

    private readonly CardPlace?[] _places = new CardPlace?[MostHalvings + 1];

    public SKRectI Source => source;

    /// <summary>Where the card has it for being shown that large, as a share of its own pixels.</summary>
    public CardPlace On(GRRecordingContext card, float scale)
    {
        var halvings = scale >= Small ? 0 : Math.Clamp((int)MathF.Round(-MathF.Log2(scale)), 1, MostHalvings);
        ref var place = ref _places[halvings];
        if (place is null || place.Sheet.IsGone)
            place = sheets.Put(card, page, source, halvings);
        place.SeenIn = sheets.Frame;
        return place;
    }
}
