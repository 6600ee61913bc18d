namespace Quorvane.Events;

public enum RewardTrackStage
{
    /// <summary>The track stands still and the head walks.</summary>
    HeadMove = 0,

    /// <summary>The track scrolls under a pinned head.</summary>
    TrackScroll = 1,

    /// <summary>The track is at its end and the head walks on.</summary>
    EndHeadMove = 2,
}
