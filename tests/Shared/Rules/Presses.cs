using System.Text;
using Newtonsoft.Json;

namespace Quorvane.Tests;

/// <summary>
/// A button that sounds does something. It takes the price that stands on it, and nothing is paid for what brings nothing.
/// </summary>
internal static class Presses
{
    /// <summary>These count what was paid, whatever came of it.</summary>
    private static readonly string[] Counters =
        ["CheckPoint", "EventCurrency", "DailyQuest", "RepeatQuest", "Quest7Days", "RushEvent", "ShopData", "PassData", "day", "use", "loguse", "LogDailyReset"];

    /// <summary>By most of these one of several is chosen, or a place, and it may be chosen already. Cards take their time, and copies need a window.</summary>
    private static readonly string[] Exceptions =
    [
        "tab", "btnFilter", "btnSelect", "cell", "card", "stop", "btnPart", "btnMonster", "btnMain", "btnShop", "btnCharacter", "btnUpgrade", "btnDungeon",
        "btnDay", "btnChest", "btnCopy", "Gem", "Gold", .. Enum.GetNames<UpgradeTierType>().Select(static rank => "btn" + rank),
    ];

    private static readonly CurrencyType[] Currencies = [.. Enum.GetValues<CurrencyType>().Distinct().Where(static type => type is not CurrencyType.None)];

    /// <summary>Some answer a little later.</summary>
    private const float TimeLimit = 0.6f;

    /// <summary>Lets a button be released, and names what was wrong with that.</summary>
    /// <param name="wait">Lets time pass.</param>
    /// <param name="mustAnswer">Without it nothing may happen.</param>
    public static IEnumerable<string> Judge(Button button, Action release, Action<float> wait, bool mustAnswer)
    {
        var sounded = false;
        void Hear(Button released) => sounded |= released == button;
        var (tree, seen, prices) = (button.Tree!, See(), PricesOn(button));
        var (purse, owned, growth) = (Purse(), Owned(), new Growth());
        var isReset = button.Name == "btnReset" || UIManager.Instance.GetTopPopup() is PopupEquipmentReset;
        tree.ButtonReleased += Hear;
        release();
        tree.ButtonReleased -= Hear;
        if (!sounded)
            yield break;
        tree.Refresh();
        if (!HasAnswered())
        {
            if (!mustAnswer)
                yield break;
            // What comes too early to be meant is swallowed; then the next click counts.
            wait(TimeLimit);
            if (!HasAnswered() && button.Press())
                wait(TimeLimit);
            if (!HasAnswered() && !Array.Exists(Exceptions, button.Name.StartsWith))
                yield return "does nothing";
            yield break;
        }
        var hasGained = Owned() != owned;
        foreach (var currency in purse.Keys.Where(currency => Purse().GetValueOrDefault(currency) < purse[currency]))
        {
            var paid = purse[currency] - Purse()[currency];
            if (prices.TryGetValue(((Purse)currency).Icon, out var price) && price.Split('/')[^1] is var due && due != paid.GetMoneyString() && due != paid.GetUnitString())
                yield return $"says {price} {currency} and takes {paid}";
            if (!hasGained && !GameSceneConfig.Instance.IsChanging)
                yield return $"takes {paid} {currency} for nothing";
        }
        // Some take many steps at once, or all back.
        if (!hasGained || button.Name.EndsWith("All", StringComparison.Ordinal) || isReset)
            yield break;
        // The hero is brought up to date in the next turn.
        wait(0.01f);
        foreach (var promise in growth.FindBrokenPromises())
            yield return promise;

        bool HasAnswered() => !seen.SequenceEqual(See()) || Owned() != owned;
    }

    /// <summary>What is said again counts anew, and so does what was there unseen or faint.</summary>
    private static IEnumerable<string> See() =>
        [.. Sight.Of(UIManager.Instance.Root.Parent!), $"{UIManager.Instance.Root.All().Count(static part => part is { IsShown: true, Opacity: < 0.5f })} faint", .. UIManager.Instance.Root.All().OfType<ToastMessage>().Select(static toast => $"{toast.GetHashCode()}")];

    private static Dictionary<CurrencyType, BigInteger> Purse() => GameManager.Instance is null || Main.Instance.Find<ItemManager>() is not { } items
        ? [] : Currencies.ToDictionary(static type => type, items.Get);

    /// <summary>Everything else that the player has.</summary>
    private static string Owned()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { } save)
            return "";
        using var reader = new JsonTextReader(new StringReader(SaveText.Write(save))) { DateParseHandling = DateParseHandling.None };
        var all = new StringBuilder();
        while (reader.Read())
        {
            if (reader is { TokenType: JsonToken.PropertyName, Value: string name } && (Counters.Contains(name) || name == "Currency" && reader.Path == "CurrencyData.Currency"))
                reader.Skip();
            else
                all.Append(reader.TokenType).Append(reader.Value);
        }
        return all.ToString();
    }

    /// <summary>By the picture of the currency.</summary>
    private static Dictionary<string, string> PricesOn(Button button)
    {
        var prices = new Dictionary<string, string>();
        foreach (var row in button.All().Where(static part => part.IsShown))
        {
            // There may be a ground below them.
            if (row.Children.Where(static part => part is Image or Engine.Interface.Label).ToList() is [Image icon, Engine.Interface.Label price])
                prices[icon.Sprite] = price.Text;
        }
        return prices;
    }
}
