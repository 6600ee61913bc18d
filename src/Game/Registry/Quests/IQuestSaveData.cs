namespace Quorvane.Registry;

/// <summary>How far a quest has come, as the save keeps it.</summary>
public interface IQuestSaveData
{
    BigInteger Progress { get; set; }

    /// <summary>Starts the quest again.</summary>
    void Init();
}
