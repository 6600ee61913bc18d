namespace Quorvane.Events;

/// <summary>
/// The layout of a reward track: evenly spaced nodes, and a head that follows the player's
/// points until it is pinned and the track scrolls instead. Milestones must ascend.
/// </summary>
public static class RewardTrackLayout
{
    /// <summary>Length of the track beyond its last node, in spacings.</summary>
    public const float DefaultTailRatio = 0.7f;

    /// <summary>How many milestones the points have reached.</summary>
    public static int ClaimsOf(IReadOnlyList<int> milestones, float point)
    {
        var reached = 0;
        while (reached < milestones.Count && milestones[reached] <= point)
            reached++;
        return reached;
    }

    /// <summary>Progress towards the next milestone, from 0 to 1.</summary>
    public static float SegmentRatio(IReadOnlyList<int> milestones, float point)
    {
        var reached = ClaimsOf(milestones, point);
        if (reached == milestones.Count)
            return 0;
        var from = reached == 0 ? 0 : milestones[reached - 1];
        var length = milestones[reached] - from;
        return length > 0 ? Clamp01((point - from) / length) : 0;
    }

    /// <summary>The head's distance from the track's start.</summary>
    public static float WorldProgress(IReadOnlyList<int> milestones, float point, float spacing) =>
        (ClaimsOf(milestones, point) + SegmentRatio(milestones, point)) * spacing;

    public static float NodeX(int index, float spacing) => (index + 1) * spacing;

    public static float TrackLength(int nodes, float spacing, float tailRatio = DefaultTailRatio) => (nodes + tailRatio) * spacing;

    public static float MaxOffset(float trackLength, float viewportWidth) => Math.Max(0, trackLength - viewportWidth);

    /// <summary>How far the track is scrolled to keep the head at its pin.</summary>
    public static float ContainerOffset(float worldProgress, float viewportWidth, float pinRatio, float trackLength) =>
        Math.Clamp(worldProgress - viewportWidth * pinRatio, 0, MaxOffset(trackLength, viewportWidth));

    public static RewardTrackStage GetStage(float containerOffset, float maxOffset)
    {
        if (containerOffset <= 0)
            return RewardTrackStage.HeadMove;
        return containerOffset >= maxOffset ? RewardTrackStage.EndHeadMove : RewardTrackStage.TrackScroll;
    }

    public static float TweenDuration(int passedMilestones, float baseSeconds, float secondsPerMilestone) =>
        Math.Max(0, passedMilestones) * secondsPerMilestone + baseSeconds;

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);
}
