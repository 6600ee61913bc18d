namespace Quorvane.Progression;

/// <summary>Ore that flies from a sold stone to the bench, which counts it.</summary>
internal static class StoneSales
{
    private const int MaxIconsPerSale = 10;

    public static void Show(int ore, Node? from)
    {
        if (from is not null && UIManager.Instance.Root.Find("createButton") is { } bench)
            UIManager.Instance.ShowGetCurrencyAnimation("atlas_main_icon_equipstone", from.RectOnCanvas(), bench, Math.Min(ore, MaxIconsPerSale));
    }
}
