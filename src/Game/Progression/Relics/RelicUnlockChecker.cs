namespace Quorvane.Progression;

public interface IRelicUnlockChecker
{
    bool IsMet(RelicUnlockType type, int param);
}

/// <summary>Only stage relics unlock by themselves; all others come as rewards.</summary>
public sealed class RelicUnlockChecker(StageManager stages) : IRelicUnlockChecker
{
    public bool IsMet(RelicUnlockType type, int param) => type is RelicUnlockType.StageClear && stages.GetChaptersWon() >= param;
}
