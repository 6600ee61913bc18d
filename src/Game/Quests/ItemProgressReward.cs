namespace Quorvane.Quests;

/// <summary>A track's points on a bar, with a reward at each step. Pressing one that is reached claims all reached ones.</summary>
internal sealed class ItemProgressReward : Node
{
    private const float BarLeft = 112;
    private const float BarWidth = 658;
    private const float RewardSize = 76;

    private readonly ProgressQuestTrack _track;
    private readonly Action _claim;

    public ItemProgressReward(Node pointIcon, ProgressQuestTrack track, Action claim)
    {
        (_track, _claim) = (track, claim);
        this.Sized(InnerWidth, 186).OnCard().With(
            pointIcon.CenterAt(66, 66),
            Label("txtPoint", () => track.Points, static points => $"{points}").Sized(38).Colored(Palette.Value).Outlined().At(16, 108, 100, 48),
            Bar(() => (float)track.Points / track.MaxPoint, Palette.Progress).At(BarLeft, 112, BarWidth, 34));
        for (var step = 0; step < track.Steps.Count; step++)
            Add(Marker(step));
    }

    private Node Marker(int step)
    {
        var (goal, reward) = (_track.Steps[step].Goal, _track.Steps[step].Reward);
        return Group(
            RewardCell(() => reward, RewardSize).Named("btnGet" + step).Pinned(0.5f, 0)
                .Claiming(() => _track.CanClaim(step), _claim).TickedWhile(() => _track.IsTaken(step)).Badged(() => _track.CanClaim(step)),
            Label("txtGoal", () => $"{goal}").Styled(TextStyles.Small).Colored(Palette.Muted).Pinned(0.5f, 1))
            .Sized(RewardSize, 148).CenterAt(BarLeft + BarWidth * goal / _track.MaxPoint, 100);
    }
}
