namespace Quorvane.Shop;

/// <summary>The steps of a pass as a list: free rewards on the left, premium ones on the right.</summary>
public sealed class PassStepList : Flow
{
    private const float RowHeight = 148;
    private const float RewardSize = 112;
    private const float FreeWidth = 240;
    private const float NumberWidth = 96;

    private readonly Func<IPassTrack> _track;
    private readonly Action _claim;
    private readonly RecycledGrid _rows;

    /// <param name="claim">Claims everything available, whichever reward is pressed.</param>
    public PassStepList(Func<IPassTrack> track, Action claim) : base(isRow: false)
    {
        (_track, _claim) = (track, claim);
        _rows = new RecycledGrid(new Vector2(InnerWidth, RowHeight), () => track().Rewards.Count, Step) { Columns = 1 };
        this.Spaced(10).Across(Align.Stretch).With(
            Row(
                Label("txtFreePass", static () => Lang.K.main_popup_pass_txt_free_reward).Colored(Palette.Muted).Wide(FreeWidth),
                Group().Wide(NumberWidth),
                Label("txtPremiumPass", static () => Lang.K.main_popup_pass_txt_premium_reward).Colored(Palette.Value).Sharing()).Spaced(0),
            new Scroll(_rows).Named("scrollRect").Sharing());
        // A purchase makes earlier steps claimable again.
        this.Bound(() => (track(), track().IsBought), static (list, _) => list.ShowCurrentStep());
    }

    public static Node StepNumber(string name, Func<int> number) => Group(
        Icon("diamond", NumberWidth).Centered(),
        Label(name, number, static number => number.ToString()).Styled(TextStyles.Button).Outlined().Filling()).Sized(NumberWidth, NumberWidth);

    /// <summary>Scrolls once the steps are laid out.</summary>
    private void ShowCurrentStep() => NowAndNextFrame(() => _rows.ShowInMiddle(_track().GetCurrentStep()));

    private void Claim()
    {
        _claim();
        ShowCurrentStep();
    }

    private Flow Step(Slot slot)
    {
        PassRewardData Data() => _track().Rewards[Math.Max(0, slot.Index)];
        bool IsReached() => _track().IsReached(slot.Index);
        return Row(
            Row().Spaced(16).Along(Align.Middle).Each(() => Data().FreeRewards,
                reward => Reward(reward, IsReached, () => _track().IsFreeGet(slot.Index), static () => true)).Wide(FreeWidth),
            StepNumber("txtProgress", () => slot.Index + 1),
            Row().Spaced(16).Along(Align.Middle).Each(() => Data().PremiumRewards,
                reward => Reward(reward, IsReached, () => _track().IsPremiumGet(slot.Index), () => _track().IsBought)).Sharing())
            .Spaced(0).OnCard().Bound(IsReached, static (row, isReached) => row.Opacity = isReached ? 1 : 0.6f);
    }

    private UIButton Reward(Func<ItemBase> reward, Func<bool> isReached, Func<bool> isClaimed, Func<bool> isUnlocked)
    {
        bool CanClaim() => isReached() && isUnlocked() && !isClaimed();
        return ItemCell(reward, RewardSize).Claiming(CanClaim, Claim).TickedWhile(isClaimed)
            .With(Icon("ui_lock", 44).Pinned(0, 0, -6, -6).ShownWhile(() => !isUnlocked())).Badged(CanClaim);
    }
}
