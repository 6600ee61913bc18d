namespace Quorvane.Lobby;

/// <summary>Rewards for the total of challenge stars.</summary>
public sealed class PopupRewardList(ChallengeBattles battles) : Popup
{
    private readonly ChallengeModeManager _challenges = battles.Challenges;

    protected override Node Build() => Frame(static () => Lang.K.main_reward,
        List("enhancedGrid", () => _challenges.StarRewards, InnerWidth, 150, RewardRow).UpTo(1200).Wide(InnerWidth).WhenShown(list => list.NowAndNextFrame(() =>
            list.JumpTo(Math.Max(0, _challenges.GetPreferredStarRewardScrollIndex()) / (float)Math.Max(1, _challenges.StarRewards.Count - 1)))),
        CloseButton(Close).PrimaryWhile(() => !_challenges.OnIsBadge.CurrentValue));

    private Node RewardRow(Func<(int Star, CurrencyItem Reward)> row) => Group(
        FrameArt("card").Ordered(-1),
        Row(
            Icon("Icon_challenge_star", 70),
            Label("txtGrade", () => row().Star, static star => $"{star}").Styled(TextStyles.Name).Wide(90).Left(),
            ItemCell(() => row().Reward, 108).Along(Align.Start),
            Group().Sharing(),
            Button("btnGetReward", battles.ClaimStarRewards, static () => Lang.K.main_get).Primary().As(KeyRole.Gift).Guarded().Sized(220, 88)
                .Badged(() => _challenges.GetTotalStarReward(row().Star)).EnabledWhile(() => _challenges.GetTotalStarReward(row().Star))
                .ShownWhile(() => !IsClaimed(row().Star)),
            Icon("ui_check", 64).ShownWhile(() => IsClaimed(row().Star))).Spaced(20).Padded(26, 14).Filling());

    private bool IsClaimed(int star) => _challenges.GetTotalStarRewardCount() >= star;
}
