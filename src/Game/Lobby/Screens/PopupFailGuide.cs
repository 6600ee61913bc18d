namespace Quorvane.Lobby;

/// <summary>After a defeat: the places where the hero can grow, and an offer that would help.</summary>
public sealed class PopupFailGuide(
    IContentLockManager locks, ChapterPackageManager chapterOffers, ItemManager items, StageManager stages, SpiritStoneManager stones) : Popup
{
    private static readonly ViewLocale[] UpgradeContents =
    [
        ViewLocale.ShopSummon, ViewLocale.Character, ViewLocale.MainPopupChapterReward, ViewLocale.Upgrade, ViewLocale.CharacterWorkshop,
        ViewLocale.MainCodex, ViewLocale.UpgradeStatue, ViewLocale.UpgradeArtifact,
        ViewLocale.CharacterRune, ViewLocale.CharacterRelic, ViewLocale.MainPopupFastClear,
    ];

    private IReadOnlyList<ViewLocale> _openContents = [];

    private ShopDataContainer? _offer;

    /// <summary>The place that helps most now, or None. A free offer above them comes first.</summary>
    private ViewLocale _bestContent = ViewLocale.None;

    /// <summary>Whether the hero can grow anywhere yet.</summary>
    public static bool HasAdvice(IContentLockManager locks) => FindOpenContents(locks).Any();

    protected override void OnOpening()
    {
        _openContents = [.. FindOpenContents(locks).Where(content => content is not ViewLocale.MainPopupChapterReward || HasBadge(content))];
        _offer = FindOffer();
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_failguide_title,
        Paragraph("txtDesc", static () => Lang.K.main_popup_failguide_desc).Mid().Colored(Palette.Muted).Wide(780),
        Column().Across(Align.Stretch).Wide(800).ShownWhile(() => _offer is not null)
            .Bound(() => _offer, static (column, offer) =>
            {
                column.Clear();
                if (offer is not null)
                    column.Add(ShopWidgets.PackageCard(() => offer, isNarrow: true));
            }),
        Scroll("layoutGroup",
            Column().Spaced(14).Padded(12, 20)
                .Each(() => _openContents, content => GotoButton(content, () => content() == _bestContent).Badged(() => HasBadge(content()))))
            .UpTo(960).Wide(InnerWidth),
        CloseButton(Close).PrimaryWhile(() => _bestContent is ViewLocale.None && !HasGift));

    protected override void OnStep(float seconds)
    {
        if (_offer is { CanBuy: false })
            _offer = FindOffer();
        _bestContent = HasGift ? ViewLocale.None : _openContents.Where(HasBadge).DefaultIfEmpty(ViewLocale.None).MaxBy(HelpOf);
    }

    private bool HasGift => _offer is { CanBuy: true, IsGift: true };

    /// <summary>
    /// Until the mine opens, gold helps most, and chests hold most of it. Later, any place with a badge will do. Spending gems comes last.
    /// </summary>
    private int HelpOf(ViewLocale content) => content switch
    {
        ViewLocale.ShopSummon when !Badges.Has<EquipmentShopManager>() => -1,
        _ when !locks.IsLocked(ViewLocale.DungeonMine) => 0,
        ViewLocale.MainPopupChapterReward => 2,
        ViewLocale.Upgrade => 1,
        _ => 0,
    };

    private static IEnumerable<ViewLocale> FindOpenContents(IContentLockManager locks) => UpgradeContents.Where(content => !locks.IsLocked(content));

    /// <summary>The latest chapter bundle not bought yet.</summary>
    private ShopDataContainer? FindOffer() => locks.IsLocked(ViewLocale.ShopSpecialPackage) ? null
        : chapterOffers.Shelf.LastOrDefault(static product => product.CanBuy);

    private bool HasBadge(ViewLocale content) => content switch
    {
        ViewLocale.ShopSummon => items.Get(CurrencyType.EquipCommonKey) > 0 || items.Get(CurrencyType.EquipGoldenKey) > 0
            || items.Get(CurrencyType.EquipLegendaryKey) > 0 || items.Get(CurrencyType.Gem) > EquipmentShopManager.LegendarySummonPrice,
        ViewLocale.Character => Badges.Has<EquipmentManager>(),
        ViewLocale.MainPopupChapterReward => stages.OnIsBadgeChapterReward.CurrentValue,
        ViewLocale.Upgrade => Badges.Has<UpgradeManager>(),
        // It may already be working by itself.
        ViewLocale.CharacterWorkshop => stones.PendingStone is not null || !stones.AutoStoneSetting.isAutoCreate && Badges.Has<SpiritStoneManager>(),
        ViewLocale.MainCodex => Badges.Has<CodexManager>(),
        ViewLocale.UpgradeStatue => Badges.Has<StatueManager>(),
        ViewLocale.UpgradeArtifact => Badges.Has<ArtifactManager>(),
        ViewLocale.CharacterRelic => Badges.Has<RelicManager>(),
        ViewLocale.MainPopupFastClear => stages.OnIsBadgeStageFastClear.CurrentValue,
        // Runes open at the dig, where a mark about owned ones would mislead.
        _ => false,
    };
}
