namespace Quorvane.Ui;

/// <summary>Makes received items fly to their counter, if it is on the screen.</summary>
public static class RewardFlights
{
    private const int MaxIcons = 30;

    /// <summary>Finds an item's counter. Screens with a counter add a rule; the first match wins.</summary>
    public static List<Func<ItemBase, Node?>> TargetRules => Session.State<List<Func<ItemBase, Node?>>>();

    internal static void Start(IEnumerable<ItemBase> items, Node from)
    {
        foreach (var item in items)
        {
            var target = TargetRules.Select(rule => rule(item)).FirstOrDefault(static node => node is { IsShown: true });
            if (target is not null && item.GetImage()?.Name is { } icon && item.Amount > 0)
                UIManager.Instance.ShowGetCurrencyAnimation(icon, from.RectOnCanvas(), target, (int)BigInteger.Min(item.Amount, MaxIcons));
        }
    }
}
