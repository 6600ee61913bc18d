using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Shop;

/// <summary>The player's passes, with claimed and upcoming rewards.</summary>
public sealed class PopupPass(PassManager passes) : Popup
{
    private readonly TabButtonGroup _tabs = new();
    private PassType? _requestedPass;

    private PassModel Pass => passes.Passes[_tabs.Selected.Value];

    /// <summary>Selects that content's pass instead of the first with something to claim.</summary>
    public override void GoTo(ViewLocale locale) => _requestedPass = passes.Passes.First(pass => pass.Content == locale).PassType;

    public void SetPass(PassType pass) => _requestedPass = pass;

    protected override Node Build()
    {
        foreach (var pass in passes.Passes)
            _tabs.Tab("tab" + pass.PassType, () => ShortNameOf(pass.PassType), () => pass.IsBadge.Value, pass.Lock, pass.GetImageName());
        return Frame(static () => ViewLocale.MainPopupPass.GetName(),
            _tabs.Sized(InnerWidth, 148),
            Row(
                Column(
                    Label("txtName", () => Pass, static pass => pass.GetName()).Styled(TextStyles.Name).Left(),
                    Paragraph("txtDescription", () => Pass.GetDescription()),
                    Label("txtRemainTimer", TimeUtils.GetStringUntilNextMonth).Sized(26).Colored(Palette.Muted).Left()
                        .ShownWhile(() => Pass.ResetCycle == ResetCycle.Monthly)).Spaced(8).Across(Align.Stretch).Sharing()).Spaced(24).Wide(InnerWidth),
            Progress(),
            new PassStepList(() => Pass, Claim).Sized(InnerWidth, 576).Sharing(),
            ExtraRewards().ShownWhile(() => Pass.ExtraReward is not null),
            Button("btnBuy", () => UIManager.Instance.Pop<PopupPassBuyInfo>(popup => popup.SetData(Pass)), Column(
                Label("txtBtnName", () => Pass, static pass => Lang.K.main_popup_pass_btn_buy_pass(pass.GetName())).Styled(TextStyles.Button),
                ShopWidgets.ProductPrice("txtBtnPrice", () => Pass, 32)).Spaced(0)).Guarded().Sized(520, 132)
                .ShownWhile(() => !Pass.IsBought),
            CloseButton(Close));
    }

    /// <summary>Omits "pass", which the title says.</summary>
    private static string ShortNameOf(PassType pass) => pass switch
    {
        PassType.QuestPass => Lang.K.main_quest_title,
        PassType.ChapterPass1 => Lang.K.main_popup_ranking_stage,
        PassType.SpiritWorkshopPass1 => Lang.K.main_workshop,
        PassType.UpgradePass1 => ViewLocale.Upgrade.GetName(),
        _ => Lang.K.main_mine,
    };

    protected override void OnOpening()
    {
        if (_requestedPass is { } requestedPass)
            _tabs.Select((int)requestedPass);
        else
            _tabs.SelectBadged();
        _requestedPass = null;
    }

    /// <summary>The progress from the last step to the next. Chapters and levels show their own number, points count from the last step.</summary>
    private Flow Progress()
    {
        int NextStep() => Pass.GetProgressStep();
        bool IsFull() => Pass.IsReached(NextStep());
        BigInteger LastGoal() => NextStep() > 0 ? Pass.Rewards[NextStep() - 1].Goal : 0;
        BigInteger GoalOffset() => Pass.CountsPoints ? LastGoal() : 0;
        return Row(
            PassStepList.StepNumber("txtCurrentLevel", () => IsFull() ? NextStep() + 1 : NextStep()),
            Gauge("imgProgress", () => Pass.GetProgress() - GoalOffset(), () => IsFull() ? 0 : Pass.Rewards[NextStep()].Goal - GoalOffset(),
                start: () => LastGoal() - GoalOffset()).High(48).Sharing(),
            PassStepList.StepNumber("txtNextLevel", () => NextStep() + 1).ShownWhile(() => !IsFull())).Spaced(16).Wide(InnerWidth);
    }

    private Flow ExtraRewards()
    {
        bool CanClaim() => Pass.IsBought && Pass.GetCurrentExtraProgress() >= Pass.ExtraReward?.StepGoal;
        return Row(
            ItemCell(() => Pass.ExtraReward?.Rewards[0], 104),
            Column(
                Label("extraRewardRemainCount", () => (Claimed: Pass.ClaimedExtraRewards, Max: Pass.ExtraReward?.MaxCount ?? 0),
                    static counts => Lang.K.main_labelled(Lang.K.main_popup_pass_extrareward, $"{counts.Claimed}/{counts.Max}"))
                    .Left().ShownWhile(() => Pass.IsBought),
                Paragraph("extraRewardDescription", static () => Lang.K.main_popup_pass_extrareward_desc)
                    .Sized(26).Colored(Palette.Muted).ShownWhile(() => !Pass.IsBought),
                Gauge("extraRewardProgress", () => Pass.GetCurrentExtraProgress(), () => Pass.ExtraReward?.StepGoal ?? 0).High(40))
                .Spaced(8).Across(Align.Stretch).Sharing(),
            Button("btnGetReward", ClaimExtraRewards, static () => Lang.K.main_receive).Guarded().Sized(190, 96).EnabledWhile(CanClaim).Badged(CanClaim))
            .Spaced(20).Padded(20, 16).OnWell().Wide(InnerWidth);
    }

    private void Claim() => ShowRewards(passes.Claim(Pass));

    private void ClaimExtraRewards() => ShowRewards(passes.ClaimExtraRewards(Pass));
}
