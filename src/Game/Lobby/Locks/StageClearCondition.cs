namespace Quorvane.Lobby;

/// <summary>Locked until the player has cleared a wave of the main stage.</summary>
public sealed class StageClearCondition(StageManager stages, int chapter, int wave) : ILockCondition
{
    /// <summary>In waves since the first chapter, as <see cref="StageManager.GetStageToInt"/> counts them.</summary>
    public int TargetStage { get; } = stages.GetStageToInt(chapter, wave);

    public int Progress => Math.Min(stages.GetHighestStageToInt(), TargetStage);

    public bool IsLocked() => stages.Record is null || Progress < TargetStage;

    public string GetDescription() => Lang.K.lockType_StageClear(stages.GetStageString(chapter, wave, false));
}
