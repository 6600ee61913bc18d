namespace Quorvane.Shop;

/// <summary>Shows the drop chances of an equipment box.</summary>
public sealed class PopupSummonChanceInfo(EquipmentManager equipment) : Popup
{
    private const float RewardSize = 132;

    private IReadOnlyList<SummonChances> _chances = [];

    public void SetData(BoxType box) => _chances = SummonChances.Of(box, equipment);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_summonchanceinfo_title,
        Scroll("scrollRect", Column().Spaced(20).Across(Align.Stretch).Each(() => _chances, TierCard)).UpTo(1240).Wide(InnerWidth),
        CloseButton(Close));

    private static Flow TierCard(Func<SummonChances> chances) => Column(
        Row(
            Label("txtTier", chances,
                    static chances => chances.Tier == Tier.None ? Lang.K.main_item : EquipmentWidgets.GetTierName(chances.Tier, chances.IsSuperior))
                .Styled(TextStyles.Name).Left().Sharing(),
            Label("txtTotalChance", () => chances().Total, PopupGetChanceInfo.ChanceText).Sized(36).Colored(Palette.Value)),
        Tiles(5).Spaced(18, 18).Each(() => chances().Entries, ChanceCell)).Spaced(20).Across(Align.Stretch).Padded(26, 20).OnCard();

    private static Flow ChanceCell(Func<KeyValuePair<ItemBase, float>> entry) => Column(
        ItemCell(() => entry().Key, RewardSize),
        Label("txtChance", () => entry().Value, PopupGetChanceInfo.ChanceText).Styled(TextStyles.Small)).Spaced(12);
}
