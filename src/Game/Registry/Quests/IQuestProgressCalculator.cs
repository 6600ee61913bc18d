namespace Quorvane.Registry;

/// <summary>Reads the progress of one type of quest from the state of the game.</summary>
public interface IQuestProgressCalculator
{
    BigInteger CalculateProgress(IQuestData quest);

    /// <summary>The highest possible value; null if there is no limit.</summary>
    BigInteger? MaxProgress => null;

    /// <summary><see cref="QuestType.None"/> serves every type that has no calculator of its own.</summary>
    QuestType HandleType { get; }
}
