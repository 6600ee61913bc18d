namespace Quorvane.Progression;

public interface IRelicUnlockChecker
{
    bool IsMet(RelicUnlockType type, int param);
}

/// <summary>Only stages give relics by themselves; all others have to be brought by a reward.</summary>
public sealed class RelicUnlockChecker(StageManager stages) : IRelicUnlockChecker
{
    public bool IsMet(RelicUnlockType type, int param) => type is RelicUnlockType.StageClear && stages.GetChaptersWon() >= param;
}
