namespace Quorvane.Events;

public enum RewardTrackStage
{
    /// <summary>The track is still and the head moves.</summary>
    HeadMove = 0,

    /// <summary>The track scrolls under a pinned head.</summary>
    TrackScroll = 1,

    /// <summary>The track is at its end and the head moves on.</summary>
    EndHeadMove = 2,
}
