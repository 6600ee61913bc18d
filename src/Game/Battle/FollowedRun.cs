namespace Quorvane.Battle;

/// <summary>Another player's run that the player follows, until he has won the chapter himself or tries another one.</summary>
public sealed class FollowedRun : IManager
{
    private (int Chapter, bool IsChallenge) _lastAttempt;

    public ClearLogData? Log { get; set; }

    /// <summary>Trying the same chapter again keeps the run.</summary>
    public void Begin(int chapter, bool isChallenge)
    {
        if (_lastAttempt != (chapter, isChallenge))
            Log = null;
        _lastAttempt = (chapter, isChallenge);
    }
}
