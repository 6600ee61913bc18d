namespace Quorvane.Registry;

/// <summary>A quest's progress in the save.</summary>
public interface IQuestSaveData
{
    BigInteger Progress { get; set; }

    /// <summary>Starts the quest again.</summary>
    void Init();
}
