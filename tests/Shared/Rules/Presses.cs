using System.Text;
using Newtonsoft.Json;

namespace Quorvane.Tests;

/// <summary>A button that makes a sound does something, takes the price it shows, and never takes it for nothing.</summary>
internal static class Presses
{
    /// <summary>Parts of the save that count payments, so they change even if the player got nothing.</summary>
    private static readonly string[] Counters =
        ["CheckPoint", "EventCurrency", "DailyQuest", "RepeatQuest", "Quest7Days", "RushEvent", "ShopData", "PassData",
            "day", "use", "loguse", "LogDailyReset"];

    /// <summary>Most of these select an item or a place that may be selected already. Cards take their time, and copying needs a window.</summary>
    private static readonly string[] Exceptions =
    [
        "tab", "btnFilter", "btnSelect", "cell", "card", "stop", "btnPart", "btnMonster", "btnMain", "btnShop", "btnCharacter", "btnUpgrade", "btnDungeon",
        "btnDay", "btnChest", "btnCopy", "Gem", "Gold", .. Enum.GetNames<UpgradeTierType>().Select(static rank => "btn" + rank),
    ];

    private static readonly CurrencyType[] Currencies = [.. Enum.GetValues<CurrencyType>().Distinct().Where(static type => type is not CurrencyType.None)];

    /// <summary>Some react a little later.</summary>
    private const float TimeLimit = 0.6f;

    /// <summary>Releases a button and reports what went wrong.</summary>
    /// <param name="wait">Lets time pass.</param>
    /// <param name="mustAnswer">False lets it do nothing.</param>
    public static IEnumerable<string> Judge(Button button, Action release, Action<float> wait, bool mustAnswer)
    {
        // The game may just be returning to the title.
        if (button.Tree is not { } tree)
        {
            release();
            yield break;
        }
        var sounded = false;
        void OnReleased(Button released) => sounded |= released == button;
        var (screenBefore, prices) = (DescribeScreen(), PricesOn(button));
        var (balancesBefore, belongingsBefore, promisedGains) = (GetBalances(), DescribeBelongings(), new PromisedGains());
        var isReset = button.Name == "btnReset" || UIManager.Instance.GetTopPopup() is PopupEquipmentReset;
        tree.ButtonReleased += OnReleased;
        release();
        tree.ButtonReleased -= OnReleased;
        if (!sounded)
            yield break;
        tree.Refresh();
        if (!HasAnswered())
        {
            if (!mustAnswer)
                yield break;
            // Clicks that come too early are ignored; the next one counts.
            wait(TimeLimit);
            if (!HasAnswered() && button.Press())
                wait(TimeLimit);
            if (!HasAnswered() && !Array.Exists(Exceptions, button.Name.StartsWith))
                yield return "does nothing";
            yield break;
        }
        var hasGained = DescribeBelongings() != belongingsBefore;
        foreach (var currency in balancesBefore.Keys.Where(currency => GetBalances().GetValueOrDefault(currency) < balancesBefore[currency]))
        {
            var paid = balancesBefore[currency] - GetBalances()[currency];
            if (prices.TryGetValue(((Purse)currency).Icon, out var price)
                && price.Split('/')[^1] is var shownPrice && shownPrice != paid.GetMoneyString() && shownPrice != paid.GetUnitString())
                yield return $"shows a price of {price} {currency}, but takes {paid}";
            if (!hasGained && !GameSceneConfig.Instance.IsChanging)
                yield return $"takes {paid} {currency} for nothing";
        }
        // Some take many steps at once or reset them.
        if (!hasGained || button.Name.EndsWith("All", StringComparison.Ordinal) || isReset)
            yield break;
        // The hero updates in the next turn.
        wait(0.01f);
        foreach (var promise in promisedGains.FindBrokenPromises())
            yield return promise;

        bool HasAnswered() => !screenBefore.SequenceEqual(DescribeScreen()) || DescribeBelongings() != belongingsBefore;
    }

    /// <summary>A repeated toast counts as new, and so does what was hidden or faint.</summary>
    private static IEnumerable<string> DescribeScreen() =>
        [.. ScreenText.Read(UIManager.Instance.Root.Parent!),
            $"{UIManager.Instance.Root.All().Count(static node => node is { IsShown: true, Opacity: < 0.5f })} faint",
            .. UIManager.Instance.Root.All().OfType<ToastMessage>().Select(static toast => $"{toast.GetHashCode()}")];

    private static Dictionary<CurrencyType, BigInteger> GetBalances() => GameManager.Instance is null || Main.Instance.Find<ItemManager>() is not { } items
        ? [] : Currencies.ToDictionary(static type => type, items.Get);

    /// <summary>Everything else that the player has.</summary>
    private static string DescribeBelongings()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { } save)
            return "";
        using var reader = new JsonTextReader(new StringReader(SaveText.SerializeToString(save))) { DateParseHandling = DateParseHandling.None };
        var all = new StringBuilder();
        while (reader.Read())
        {
            if (reader is { TokenType: JsonToken.PropertyName, Value: string name }
                && (Counters.Contains(name) || name == "Currency" && reader.Path == "CurrencyData.Currency"))
                reader.Skip();
            else
                all.Append(reader.TokenType).Append(reader.Value);
        }
        return all.ToString();
    }

    /// <summary>Keyed by the currency's icon.</summary>
    private static Dictionary<string, string> PricesOn(Button button)
    {
        var prices = new Dictionary<string, string>();
        foreach (var row in button.All().Where(static node => node.IsShown))
        {
            // A background may come first.
            if (row.Children.Where(static node => node is Image or Engine.Interface.Label).ToList() is [Image icon, Engine.Interface.Label price])
                prices[icon.Sprite] = price.Text;
        }
        return prices;
    }
}
