namespace Quorvane.Battle;

// Auto play: panels let it choose after a delay in which the player can step in.
public abstract partial class BattleManager
{
    /// <summary>Seconds before auto play makes a choice.</summary>
    public const float AutoSkillSelectDelay = 1.5f;

    public bool IsAutoPlayMode { get; private set; }

    /// <summary>Off where a star requires winning without it.</summary>
    public bool IsUltimateAutomatic => IsAutoPlayMode
        && !(IsChallengeMode && ChallengeRules.MissionOf(BattleLevel) == ChallengeModeQuestType.NoUltimateClear);

    public BattleAutoPlayState AutoPlayState { get; private set; }

    /// <summary>Seconds until auto play chooses; 0 while it isn't waiting.</summary>
    public int AutoPlayCountdown { get; private set; }

    /// <summary>Can't be switched on once the battle has ended.</summary>
    public void SetAutoPlayMode(bool isOn)
    {
        IsAutoPlayMode = isOn && !IsBattleEnd;
        SetAutoPlayStatus(IsAutoPlayMode ? BattleAutoPlayState.Running : BattleAutoPlayState.Off);
    }

    public void SetAutoPlayStatus(BattleAutoPlayState state, int countdown = 0) => (AutoPlayState, AutoPlayCountdown) = (state, countdown);
}
