namespace Quorvane.BattleUi;

/// <summary>A potion on the merchant's table; the hero drinks it once it is paid for.</summary>
internal sealed class BattlePotion : UIButton
{
    private PotionData _data;

    public BattlePotion(SkillShopChoice shop, int slot) : base(() => { }, ButtonKind.Bare)
    {
        _data = shop.Potions[slot]!;
        Clicked = () => Use(shop, slot);
        this.Named($"potion{slot}").Add(Group(
            Group().OnCard().Filling(),
            new Box(default, 22) { Border = 6 }.Filling(6).Bound(() => _data, static (rim, potion) => rim.BorderColor = Palette.Of((Tier)(potion.Tier + 1))),
            new Image().Sized(110, 110).Pinned(0.5f, 0, 0, 10)
                .Bound(() => _data, static (image, potion) => image.Sprite = "atlas_item_potion_" + potion.Type.ToString().ToLowerInvariant()),
            Label("txtName", () => TextOf(_data)).Sized(26).At(22, 122, 221, 64).ShownWhile(() => shop.Potions[slot] is not null),
            Row(Icon("atlas_main_icon_luckycoin", 40),
                Label("txtPrice", () => BattlePotionManager.GetPotionPrice(_data.Tier), static price => $"{price}").Outlined()
                    .RedWhile(() => !shop.CanPay(BattlePotionManager.GetPotionPrice(_data.Tier)))).Spaced(6).Pinned(0.5f, 1, 0, 14),
            Group(new Box(Palette.Scrim, 26).Filling(), Label("soldOut", static () => Lang.K.main_soldout).Outlined().Filling()).Filling()
                .ShownWhile(() => shop.Potions[slot] is null)).Filling());
        this.Bound(() => shop.Potions[slot], static (cell, potion) => cell._data = potion ?? cell._data);
    }

    private static string TextOf(PotionData potion) =>
        Lang.GetStringFromKey($"main_potion_{potion.Type}", potion.Type == PotionData.PotionType.AllStun ? potion.Value : MathF.Round(100 * potion.Value));

    private static void Use(SkillShopChoice shop, int slot)
    {
        if (shop.Potions[slot] is null)
            return;
        if (shop.UsePotion(slot))
            SFXManager.Instance.PlaySound(SFXType.powerup);
        else
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_battleskillshop_short);
    }
}
