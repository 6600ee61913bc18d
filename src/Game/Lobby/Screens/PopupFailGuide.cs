namespace Quorvane.Lobby;

/// <summary>After a defeat: the places where the hero can grow, and an offer that would help.</summary>
public sealed class PopupFailGuide : Popup
{
    private const int GemsForABox = 300;

    private static readonly ViewLocale[] UpgradeContents =
    [
        ViewLocale.ShopSummon, ViewLocale.Character, ViewLocale.Upgrade, ViewLocale.CharacterWorkshop, ViewLocale.MainCodex, ViewLocale.UpgradeStatue,
        ViewLocale.UpgradeArtifact, ViewLocale.CharacterRune, ViewLocale.CharacterRelic, ViewLocale.MainPopupFastClear,
    ];

    private IReadOnlyList<ViewLocale> _open = [];

    /// <summary>The bundle of the latest chapter, until it is bought.</summary>
    private ShopDataContainer? _offer;

    protected override void Opening()
    {
        var locks = Main.Instance.Get<IContentLockManager>();
        _open = [.. UpgradeContents.Where(place => !locks.IsLocked(place))];
        _offer = locks.IsLocked(ViewLocale.ShopSpecialPackage) ? null
            : Main.Instance.Get<ChapterPackageManager>().Shelf.LastOrDefault(static product => product.CanBuy);
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_failguide_title,
        Paragraph("txtDesc", static () => Lang.K.main_popup_failguide_desc).Mid().Coloured(Palette.Muted).Wide(780),
        Column().Across(Side.Stretch).Wide(800).ShownWhile(() => _offer is { CanBuy: true })
            .Bound(() => _offer, static (place, offer) =>
            {
                place.Clear();
                if (offer is not null)
                    place.Add(ShopWidgets.PackageCard(() => offer));
            }),
        Scroll("layoutGroup", Column().Spaced(14).Padded(12, 20).Each(() => _open, static place => GotoButton(place).Badged(() => HasNews(place())))).UpTo(900).Wide(824),
        CloseButton(Close));

    private static bool HasNews(ViewLocale place)
    {
        var items = Main.Instance.Get<ItemManager>();
        return place switch
        {
            ViewLocale.ShopSummon => items.Get(CurrencyType.EquipCommonKey) > 0 || items.Get(CurrencyType.EquipGoldenKey) > 0
                || items.Get(CurrencyType.EquipLegendaryKey) > 0 || items.Get(CurrencyType.Gem) > GemsForABox,
            ViewLocale.Character => BadgeOf<EquipmentManager>(),
            ViewLocale.Upgrade => BadgeOf<UpgradeManager>(),
            ViewLocale.CharacterWorkshop => BadgeOf<SpiritStoneManager>(),
            ViewLocale.MainCodex => BadgeOf<CodexManager>(),
            ViewLocale.UpgradeStatue => BadgeOf<StatueManager>(),
            ViewLocale.UpgradeArtifact => BadgeOf<ArtifactManager>(),
            ViewLocale.CharacterRune => BadgeOf<RuneManager>(),
            ViewLocale.CharacterRelic => BadgeOf<RelicManager>(),
            ViewLocale.MainPopupFastClear => Main.Instance.Get<StageManager>().OnIsBadgeStageFastClear.CurrentValue,
            _ => false,
        };
    }

    private static bool BadgeOf<T>() where T : class, IBadgeHandler => Main.Instance.Get<T>().OnIsBadge.CurrentValue;
}
