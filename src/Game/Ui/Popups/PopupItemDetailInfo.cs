namespace Quorvane.Ui;

/// <summary>Explains an item and shows how many the player has.</summary>
public sealed class PopupItemDetailInfo(ItemManager items) : Popup
{
    private ItemBase? _item;

    public void SetData(ItemBase item) => _item = item;

    protected override Node Build() => Frame(() => Lang.K.main_popup_item_detail_info_title,
        Row(
            ItemCell(() => _item, 168).Disabled(),
            Column(
                Label("txtItemName", () => _item, static item => item?.GetName() ?? "").Styled(TextStyles.Name).Left()
                    .Colored(() => Palette.TextOf(_item?.Tier ?? Tier.None)),
                Label("txtItemAmount", () => _item is null ? 0 : items.CountOwned(_item),
                        static owned => Lang.K.main_popup_item_detail_info_txt_amount(owned.GetUnitString()))
                    .Colored(Palette.Muted).Left()).Across(Align.Stretch).Sharing()).Spaced(32).Wide(800),
        Column(Paragraph("txtItemDesc", () => _item?.GetDescription() ?? "")).Across(Align.Stretch).Padded(28, 24).OnWell().Wide(800),
        CloseButton(Close));
}
