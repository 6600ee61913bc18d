namespace Quorvane.BattleUi;

/// <summary>A merchant's skills and potions for lucky coins. Skills are marked first and bought together.</summary>
internal sealed class PopupBattleSkillShop : ChoicePopup<SkillShopChoice>
{
    private readonly AutoAction _autoBuy;

    public PopupBattleSkillShop(SkillShopChoice choice) : base(choice) =>
        _autoBuy = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillSelect, BuyAutomatically);

    protected override Node Build() => Sheet(static () => Lang.K.main_popup_battleskillshop_title,
        Label("txtDesc", static () => Lang.K.main_popup_battleskillshop_desc).Sized(32).Outlined().Left().At(48, 372, 660, 60),
        Coins().At(740, 372, 300, 60),
        Offers().At(40, 450),
        Potions().At(40, 1238, 1000, 250),
        Actions().At(40, 1520, 1000, 122));

    /// <summary>Unmarks the skills first.</summary>
    internal override bool GoesBack => Choice.TotalPrice > 0;

    protected internal override void GoBack()
    {
        _autoBuy.Restart();
        Choice.UnmarkAll();
    }

    protected override void OnStep(float seconds) => _autoBuy.Step(seconds, IsOnTop);

    /// <summary>What the player has, less what he has marked.</summary>
    private Flow Coins() => Row(
        Icon("atlas_main_icon_luckycoin", 56),
        Label("txtOwnLuckyCoin", () => (Choice.Coins, Choice.TotalPrice), static coins => coins.TotalPrice > 0
            ? $"{coins.Coins - coins.TotalPrice} " + $"(-{coins.TotalPrice})".Colored(Palette.Bad)
            : $"{coins.Coins}").Outlined().Sharing())
        .Spaced(8).Padded(16, 0).OnPill();

    private Flow Potions() => Row([
        .. Choice.Potions.Select((_, slot) => new BattlePotion(Choice, slot).Sharing()),
        RefreshButton("btnRefreshPotion", () => HandleResult(Choice.RefreshPotions()), Choice.PotionShop.GetPotionRefreshPrice)
            .Neutral().Wide(150)])
        .Spaced(18).Across(Align.Stretch);

    private Flow Actions() => Row(
        RefreshButton("btnRefresh", () => HandleResult(Choice.Refresh()), () => Choice.RefreshPrice).Sharing()
            .ShownWhile(() => Choice.TotalPrice == 0),
        Button("btnBuySkill", Buy, Column(Label(static () => Lang.K.main_purchase).Styled(TextStyles.Button).Sized(32),
                Row(Icon("atlas_main_icon_luckycoin", 38), PriceLabel(() => Choice.TotalPrice).Sized(30)).Spaced(8)).Spaced(0))
            .Guarded().Primary().Sharing()
            .ShownWhile(() => Choice.TotalPrice > 0),
        OwnSkillsButton().Sharing(),
        Button("btnClose", Close, static () => Lang.K.main_continue).Primary().As(KeyRole.Back).Sharing()
            .ShownWhile(() => Choice.TotalPrice == 0))
        .Spaced(20);

    private UIButton RefreshButton(string name, Action press, Func<int> price) =>
        Button(name, press, Icon("ui_refresh", 46), PriceLabel(price).RedWhile(() => !Choice.CanPay(price()))).Guarded();

    private static Label PriceLabel(Func<int> price) => Label("txtPrice", price, static price => $"{price}").Styled(TextStyles.Button);

    /// <summary>Fewer once the hero has learned nearly everything.</summary>
    private Flow Offers()
    {
        var nextSlot = 0;
        return Column().Spaced(18).Each(() => Choice.Offer, skill => Offer(skill, nextSlot++));
    }

    private Node Offer(Func<SkillData> skill, int slot) =>
        Touchable($"offer{slot}", () => HandleResult(Choice.Toggle(skill())), Group().Filling().Bound(skill, FillOffer))
            .As(KeyRole.Card).Guarded().Sized(1000, SkillCardView.LowHeight).WhenShown(card => card.Reveal(slot))
            // A quick Return is meant for the purchase. While the coins don't cover the skill there is none, and Return would leave.
            .Bound(() => Choice.CanPay(Choice.GetPrice(skill())), static (card, canPay) => card.ReactionTime = canPay ? 0 : null);

    private void FillOffer(Node face, SkillData skill)
    {
        face.Clear();
        face.Add(
            Group().OnChoice(() => Palette.Of((Tier)skill.Tier)).Filling(),
            new Box(SkiaSharp.SKColors.Transparent, 26) { Border = 10, BorderColor = Palette.Value }.Filling(-4).ShownWhile(() => Choice.IsMarked(skill)),
            new SkillCardView(skill, Hero, false, SkillCardView.LowHeight),
            SkillPrice(skill).At(44, 176, 182, 44),
            Group(new Box(Palette.Scrim, 26).Filling(),
                Label("buyComplete", static () => Lang.K.main_purchasecomplete).Styled(TextStyles.Name).Colored(Palette.Good).Filling())
                .Filling().ShownWhile(() => Choice.IsBought(skill)));
    }

    private Flow SkillPrice(SkillData skill) => Row(
        Icon("atlas_main_icon_luckycoin", 40),
        Label("txtPrice", () => Choice.GetPrice(skill), static price => $"{price}").Outlined()
            .RedWhile(() => !Choice.IsMarked(skill) && !Choice.CanPay(Choice.GetPrice(skill))))
        .Spaced(6).Along(Align.Middle).ShownWhile(() => !Choice.IsBought(skill));

    private void Buy()
    {
        _autoBuy.Restart();
        Choice.BuySkill();
        SFXManager.Instance.PlaySound(SFXType.UI_Success);
    }

    private void HandleResult(bool isAffordable)
    {
        _autoBuy.Restart();
        if (!isAffordable)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_battleskillshop_short);
    }

    private void BuyAutomatically()
    {
        Battle.SetAutoPlayStatus(BattleAutoPlayState.SelectingSkill);
        Choice.Decide();
        Close();
    }
}
