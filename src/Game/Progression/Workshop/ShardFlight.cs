namespace Quorvane.Progression;

/// <summary>Lets shards fly from a sold stone to the bench's counter.</summary>
internal static class ShardFlight
{
    private const int MaxIconsPerSale = 10;

    /// <summary>A fast workshop sells many times a second. More flights would be a blur and cost frame time.</summary>
    private const int MaxFlights = 21;

    public static void Show(int shards, Node? source)
    {
        var root = UIManager.Instance.Root;
        if (source is not null && root.Find("createButton") is { } bench && root.Children.OfType<CurrencyFlight>().Count() < MaxFlights)
            UIManager.Instance.ShowGetCurrencyAnimation("atlas_main_icon_equipstone", source.RectOnCanvas(), bench, Math.Min(shards, MaxIconsPerSale),
                // Automatic sales stay below any open popups.
                layer: source == bench ? Layers.Bars : Layers.Flights);
    }
}
