namespace Quorvane.Ui;

/// <summary>Lets received things fly to where they are counted, if that is on the screen.</summary>
public static class RewardFlights
{
    private const int MaxIcons = 30;

    /// <summary>Where things fly to. Screens that count something add a rule; the first that knows a place wins.</summary>
    public static IList<Func<ItemBase, Node?>> Targets => Session.State<Rules>().All;

    internal static void Start(IEnumerable<ItemBase> items, Node from)
    {
        foreach (var item in items)
        {
            var target = Targets.Select(rule => rule(item)).FirstOrDefault(static node => node is { IsShown: true });
            if (target is not null && item.GetImage()?.Name is { } icon && item.Amount > 0)
                UIManager.Instance.ShowGetCurrencyAnimation(icon, from.RectOnCanvas(), target, (int)BigInteger.Min(item.Amount, MaxIcons));
        }
    }

    private sealed class Rules
    {
        public List<Func<ItemBase, Node?>> All { get; } = [];
    }
}
