namespace Quorvane.Battle;

/// <summary>The run that the player has chosen as his example. He follows it until he has won the chapter himself or tries another one.</summary>
public sealed class FollowedRun : IManager
{
    private (int Chapter, bool IsChallenge) _tried;

    public ClearLogData? Log { get; set; }

    /// <summary>Whoever lost and tries it once more still follows.</summary>
    public void Begin(int chapter, bool isChallenge)
    {
        if (_tried != (chapter, isChallenge))
            Log = null;
        _tried = (chapter, isChallenge);
    }
}
