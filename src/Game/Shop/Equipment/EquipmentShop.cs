namespace Quorvane.Shop;

/// <summary>Equipment boxes with their current prices.</summary>
public sealed class EquipmentShop : Flow
{
    private const string AdvancedAdReward = "summon_advanced_ad";
    private const string HeroAdReward = "summon_hero_ad";

    private readonly EquipmentShopManager _shop;

    public EquipmentShop(EquipmentShopManager shop) : base(isRow: false)
    {
        _shop = shop;
        this.Spaced(20).Across(Align.Stretch).With(LegendaryBox(), AdvancedBox(), HeroBox());
    }

    private EquipSummonSaveData Record => _shop.SummonSaveData;

    private Flow LegendaryBox() => BoxCard(BoxType.Legendary, CurrencyType.EquipLegendaryKey,
        static () => Lang.K.main_equipment_shop_legendary_box_title, static () => Lang.K.main_equipment_shop_legendary_box_desc,
        Column(
            Guarantee("txtLegendaryRemain", () => Record.LegendRemain, Tier.A),
            Guarantee("txtLegendarySuperiorRemain", () => Record.LegendSRemain, Tier.A, isSuperior: true)).Spaced(6).Across(Align.Start),
        OpenButton("btnLegendaryOne", () => _shop.GetLegendaryOffer(1)),
        OpenButton("btnLegendaryTen", () => _shop.GetLegendaryOffer(10)));

    private Flow AdvancedBox() => BoxCard(BoxType.Common, CurrencyType.EquipCommonKey,
        static () => Lang.K.main_equipment_shop_advanced_box_title, static () => Lang.K.main_equipment_shop_advanced_box_desc,
        Guarantee("txtAdvancedRemain", () => Record.AdvancedRemain, Tier.C),
        Button("btnAdvancedFree", () => Show(_shop.OpenFree(), BoxType.Common), static () => Lang.K.main_free).Primary().Guarded()
            .Badged(static () => true).ShownWhile(() => Record.AdvancedFree > 0),
        AdButton("btnAdvancedAd", () => Record.AdvancedAd, EquipmentShopManager.MaxAdvancedAd, AdvancedAdReward, BoxType.Common, _shop.OpenAdvancedForAd)
            .ShownWhile(() => Record.AdvancedFree < 1),
        OpenButton("btnAdvanced", _shop.GetAdvancedOffer).ShownWhile(() => Record.AdvancedFree < 1));

    private Flow HeroBox() => BoxCard(BoxType.Hero, CurrencyType.EquipGoldenKey,
        static () => Lang.K.main_equipment_shop_hero_box_title, static () => Lang.K.main_equipment_shop_hero_box_desc,
        Guarantee("txtHeroRemain", () => Record.HeroRemain, Tier.B),
        AdButton("btnHeroAd", () => Record.HeroAd, EquipmentShopManager.MaxHeroAd, HeroAdReward, BoxType.Hero, _shop.OpenHeroForAd),
        OpenButton("btnHero", _shop.GetHeroOffer));

    private static Flow BoxCard(BoxType box, CurrencyType key, Func<string> title, Func<string> description, Node guarantee,
        params ReadOnlySpan<Node> buttons) => Column(
        Row(
            Group(Icon("rays", 300).Centered().Faded(0.35f).Rotating(), Icon(box.GetImageName(), 208).Centered()).OnWell().Clipped().Sized(264, 236),
            Column(
                Label("txtTitle", title).Styled(TextStyles.Name).Left(),
                Paragraph("txtDescription", description).Sized(28).Colored(Palette.Muted).Sharing(),
                guarantee).Spaced(8).Across(Align.Stretch).Sharing(),
            Column(
                Button("btnInfo" + box, () => UIManager.Instance.Pop<PopupSummonChanceInfo>(popup => popup.SetData(box)), Icon("ui_info", 44))
                    .Neutral().Sized(92, 84),
                CurrencyViewer("key" + box, key)).Along(Align.Stretch).Across(Align.End)).Spaced(24).Across(Align.Stretch).High(236),
        Row().Spaced(20).With(ShareWidth(buttons))).Spaced(18).Across(Align.Stretch).Padded(28, 23).OnCard();

    private static Node[] ShareWidth(ReadOnlySpan<Node> buttons)
    {
        foreach (var button in buttons)
            button.Sharing();
        return buttons.ToArray();
    }

    private static Label Guarantee(string name, Func<int> remaining, Tier tier, bool isSuperior = false) =>
        Label(name, remaining, boxCount =>
        {
            var tierName = EquipmentWidgets.GetTierName(tier, isSuperior);
            return boxCount == 1
                ? Lang.K.main_equipment_shop_next_guarantee_desc(tierName)
                : Lang.K.main_equipment_shop_remain_guarantee_desc(boxCount, tierName);
        }).Sized(28).Left();

    private UIButton OpenButton(string name, Func<SummonOffer> offer) => Button(name, () => Open(offer), Column(
        Label("txtCount", () => offer().Count, static count => Lang.K.main_open_box_count(count)).Styled(TextStyles.Button),
        Price("txtPrice", () => offer().Currency, () => offer().Price, 30)).Spaced(0)).Guarded().High(128)
        .Badged(() => offer() is var current && current.Currency != CurrencyType.Gem && new Purse(current.Currency).CanPay(current.Price));

    private static UIButton AdButton(string name, Func<int> remaining, int max, string rewardType, BoxType box, Func<List<ItemBase>> open) =>
        Button(name, () => AdManager.Instance.ShowReward(_ => Show(open(), box), rewardType), Icon("ui_gift", 56), Column(
            Label(static () => Lang.K.main_free).Styled(TextStyles.Button),
            Label("txtAdsLeft", remaining, count => $"{count}/{max}").Styled(TextStyles.Small.Outlined())).Spaced(0)).Guarded().High(128)
            .EnabledWhile(() => remaining() > 0).Badged(() => remaining() > 0);

    private void Open(Func<SummonOffer> offer)
    {
        var box = offer().Box;
        Show(_shop.Open(offer()), box, box == BoxType.Legendary ? offer : null, () => Open(offer));
    }

    private static void Show(List<ItemBase> summoned, BoxType box, Func<SummonOffer>? nextOffer = null, Action? openAgain = null)
    {
        if (summoned.Count > 0)
            UIManager.Instance.Pop<PopupSummonResultFixedGrid>(popup => popup.SetData(summoned, box, nextOffer, openAgain));
    }
}
