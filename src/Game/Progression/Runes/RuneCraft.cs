namespace Quorvane.Progression;

/// <summary>Makes master pieces of each tier out of rune essence.</summary>
public sealed class RuneCraft : Node
{
    private static readonly Tier[] CraftTiers = [Tier.D, Tier.C, Tier.B, Tier.A, Tier.S, Tier.SS];

    private readonly RuneManager _runes;
    private readonly ItemManager _items;

    public RuneCraft(RuneManager runes, ItemManager items)
    {
        (_runes, _items) = (runes, items);
        this.With(Scroll("content", Column(Tiles(2).Spaced(16, 16).With([.. CraftTiers.Select(CraftCell)])).Padded(8, 14)).Filling());
    }

    private Flow CraftCell(Tier tier)
    {
        var masterPiece = new CurrencyItem(RuneBalance.GetMasterPiece(tier), 1);
        return Row(
            ItemCell(() => masterPiece, 124, amount: static () => ""),
            Column(
                Label("txtTitle", masterPiece.GetName).Sized(30).Left(),
                Button("btnBuy" + tier, () => Craft(tier, masterPiece),
                    Price("txtPrice", static () => CurrencyType.RuneEssence, () => RuneBalance.GetCraftEssenceCost(tier)))
                    .High(84)).Spaced(10).Across(Align.Stretch).Sharing()).Spaced(20).Padded(20, 16).OnCard().Wide(488);
    }

    private void Craft(Tier tier, CurrencyItem masterPiece)
    {
        var price = RuneBalance.GetCraftEssenceCost(tier);
        if (!_items.CheckAmount(CurrencyType.RuneEssence, price, showNotice: true))
            return;
        UIManager.Instance.PopBuy(masterPiece, CurrencyType.RuneEssence, price, buy: amount =>
        {
            var count = (int)BigInteger.Min(amount, int.MaxValue);
            if (_runes.CraftMasterPiece(tier, count))
                UIManager.Instance.PopGetReward([masterPiece.Clone(count)]);
            else
                UIManager.Instance.PopToastMessage(Lang.K.main_not_enough_currency);
        }, description: static () => Lang.K.main_popup_buy_txt_description_craft, buyLabel: static () => Lang.K.main_popup_rune_craft);
    }
}
