using static Quorvane.Events.EventWidgets;

namespace Quorvane.Events;

/// <summary>The festival's pass: what its points have reached, for everybody and for the buyer.</summary>
internal sealed class PanelEventPass : Flow
{
    private const float RowHeight = 150;
    private const float RewardSize = 108;

    private readonly EventPassContent _pass;

    public PanelEventPass(EventPassContent pass) : base(isRow: false)
    {
        _pass = pass;
        int[] steps = [.. Enumerable.Range(0, pass.Steps.Count)];
        this.Spaced(16).Across(Side.Stretch).With(
            Header(),
            Row(
                Label("txtStep", static () => "").Wide(120),
                Label("txtFree", static () => Lang.K.main_popup_pass_txt_free_reward).Coloured(Palette.Muted).Sharing(),
                Label("txtPremium", static () => Lang.K.main_popup_pass_txt_primium_reward).Coloured(Palette.Value).Sharing()),
            List("grid", () => steps, Inner, RowHeight, ItemPass).Sharing().WhenShown(ShowCurrentStep));
    }

    private int Reached => _pass.ReachedStepCount;

    private Flow Header() => Column(
        Row(
            Column(
                Paragraph("txtPassDesc", () => Lang.GetStringFromKey("shop_desc_" + _pass.PremiumProduct.Pid)).Sized(28).Left(),
                RemainTime(() => _pass.Window).Coloured(Palette.Muted).Left()).Spaced(6).Across(Side.Stretch).Sharing(),
            ShopWidgets.Offer(() => _pass.PremiumProduct).Sized(260, 108).ShownWhile(() => !_pass.IsPremium)).Spaced(24),
        Row(
            Icon("atlas_main_icon_chuseokpasspoint", 64),
            Gauge("txtGauge", () => _pass.CurrentPoint, () => _pass.Steps[Math.Min(Reached, _pass.Steps.Count - 1)].Goal).High(44).Sharing()).Spaced(16))
        .Spaced(16).Across(Side.Stretch).Padded(28, 20).OnWell();

    private Flow ItemPass(Func<int> step) => Row(
        Column(
            Label("txtLevel", step, static step => $"{step + 1}").Styled(TextStyles.Name).Coloured(() => step() < Reached ? Palette.Value : Palette.Muted),
            Label("txtGoal", () => _pass.Steps[step()].Goal, static goal => $"{goal}").Styled(TextStyles.Small).Coloured(Palette.Muted)).Spaced(0).Wide(100),
        Reward(() => _pass.Steps[step()].FreeRewards[0], () => _pass.CanClaimFree(step()), () => _pass.IsFreeClaimed(step()),
            () => step() < Reached).Sharing(),
        Reward(() => _pass.Steps[step()].PremiumRewards[0], () => _pass.CanClaimPremium(step()), () => _pass.IsPremiumClaimed(step()),
            () => step() < Reached && _pass.IsPremium).Sharing())
        .Spaced(20).Padded(20, 10).OnCard();

    private Node Reward(Func<ItemBase> reward, Func<bool> canClaim, Func<bool> isClaimed, Func<bool> isOpen) => Group(
        ItemCell(reward, RewardSize).Claiming(canClaim, Claim).TickedWhile(isClaimed, 64).Badged(canClaim)
            .With(Icon("ui_lock", 40).Pinned(0, 0, -8, -8).ShownWhile(() => !isOpen())).Centred()).High(RewardSize);

    private void Claim() => Economy.QuestWidgets.ShowRewards(_pass.ClaimAll());

    /// <summary>Begins with what can be claimed, or with what comes next.</summary>
    private void ShowCurrentStep(Scroll list)
    {
        var first = Enumerable.Range(0, _pass.Steps.Count).FirstOrDefault(step => _pass.CanClaimFree(step) || _pass.CanClaimPremium(step), Reached);
        list.Progress = Math.Clamp(first / (_pass.Steps.Count - 4f), 0, 1);
    }
}
