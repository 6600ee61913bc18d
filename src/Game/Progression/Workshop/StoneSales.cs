namespace Quorvane.Progression;

/// <summary>Ore that flies from a sold stone to the bench, which counts it.</summary>
internal static class StoneSales
{
    private const int MaxIconsPerSale = 10;

    /// <summary>A fast workshop sells many times a second; more of it nobody can follow, and each icon takes time to draw.</summary>
    private const int MaxFlights = 21;

    public static void Show(int ore, Node? from)
    {
        var root = UIManager.Instance.Root;
        if (from is not null && root.Find("createButton") is { } bench && root.Children.OfType<CurrencyFlight>().Count() < MaxFlights)
            UIManager.Instance.ShowGetCurrencyAnimation("atlas_main_icon_equipstone", from.RectOnCanvas(), bench, Math.Min(ore, MaxIconsPerSale),
                // What the bench sells by itself is no matter of the windows over it.
                layer: from == bench ? Layers.Bars : Layers.Flights);
    }
}
