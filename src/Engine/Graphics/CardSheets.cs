using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// What the graphics card holds: only the sprites that are seen, not the pages on which they were packed. A full sheet
/// makes all of them begin anew when most of what they hold isn't seen any more.
/// </summary>
internal sealed class CardSheets
{
    private readonly List<CardSheet> _sheets = [];
    private readonly List<CardPlace> _places = [];
    private readonly HashSet<SKImage> _readPages = [];
    private GRRecordingContext? _card;

    public int Frame { get; private set; } = 1;

    /// <summary>Nothing that was collected for drawing waits any longer.</summary>
    public void BeginFrame()
    {
        Frame++;
        if (_readPages.Count == 0)
            return;
        foreach (var page in _readPages)
            MappedPages.Release(page);
        _readPages.Clear();
        for (var i = _sheets.Count - 1; i >= 0; i--)
        {
            if (!_sheets[i].IsGone)
                continue;
            _sheets[i].Dispose();
            _sheets.RemoveAt(i);
        }
        // The pixels went there in pictures of their own.
        (_card as GRContext)?.PurgeUnlockedResources(scratchResourcesOnly: true);
    }

    /// <summary>Puts a part of a page onto the card, halved so many times.</summary>
    public CardPlace Put(GRRecordingContext card, SKImage page, SKRectI source, int halvings)
    {
        if (_card != card)
            Forget();
        _card = card;
        _readPages.Add(page);
        var pixels = Copy(page, source, halvings);
        foreach (var sheet in _sheets)
        {
            if (!sheet.IsGone && sheet.Take(pixels) is { } found)
                return Keep(new CardPlace(sheet, found));
        }
        if (IsMostlyUnseen())
            Leave();
        var next = new CardSheet(card);
        _sheets.Add(next);
        return Keep(new CardPlace(next, next.Take(pixels)!.Value));
    }

    /// <summary>Gives the card's memory back at once.</summary>
    public void Forget()
    {
        Leave();
        _sheets.ForEach(static sheet => sheet.Dispose());
        _sheets.Clear();
        _card = null;
    }

    private CardPlace Keep(CardPlace place)
    {
        _places.Add(place);
        return place;
    }

    /// <summary>What is being drawn now still needs the old sheets; they go with the next frame.</summary>
    private void Leave()
    {
        _places.Clear();
        _sheets.ForEach(static sheet => sheet.IsGone = true);
    }

    private bool IsMostlyUnseen()
    {
        var (seen, all) = (0f, 0f);
        foreach (var place in _places)
        {
            var pixels = place.Source.Width * place.Source.Height;
            all += pixels;
            if (place.SeenIn >= Frame - 1)
                seen += pixels;
        }
        return seen < all / 2;
    }

    private static SKImage Copy(SKImage page, SKRectI source, int halvings)
    {
        using var pixels = page.PeekPixels();
        using var part = pixels.ExtractSubset(source);
        var copy = SKImage.FromPixelCopy(part);
        for (var i = 0; i < halvings; i++)
        {
            using var larger = copy;
            using var all = larger.PeekPixels();
            using var half = new SKBitmap(new SKImageInfo((all.Width + 1) / 2, (all.Height + 1) / 2, all.ColorType, all.AlphaType));
            using var target = half.PeekPixels();
            all.ScalePixels(target, new SKSamplingOptions(SKFilterMode.Linear));
            half.SetImmutable();
            copy = SKImage.FromBitmap(half);
        }
        return copy;
    }
}

/// <summary>Where the card has a sprite.</summary>
internal sealed class CardPlace(CardSheet sheet, SKRect source)
{
    public CardSheet Sheet { get; } = sheet;
    public SKRect Source { get; } = source;

    /// <summary>The last frame that showed it.</summary>
    public int SeenIn { get; set; }
}
