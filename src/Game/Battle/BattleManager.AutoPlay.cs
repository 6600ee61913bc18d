namespace Quorvane.Battle;

// The automatic player: panels let it make the choices after a moment in which the player may step in.
public abstract partial class BattleManager
{
    /// <summary>Seconds before the automatic player makes a choice.</summary>
    public const float AutoSkillSelectDelay = 1.5f;

    public bool IsAutoPlayMode { get; private set; }

    /// <summary>Except where a star is for winning without it.</summary>
    public bool IsUltimateAutomatic => IsAutoPlayMode
        && !(IsChallengeMode && ChallengeRules.MissionOf(BattleLevel) == ChallengeModeQuestType.NoUltimateClear);

    public BattleAutoPlayState AutoPlayState { get; private set; }

    /// <summary>Seconds until the automatic player chooses; 0 while nothing waits for it.</summary>
    public int AutoPlayCountdown { get; private set; }

    /// <summary>Can't be switched on once the battle has ended.</summary>
    public void SetAutoPlayMode(bool isOn)
    {
        IsAutoPlayMode = isOn && !IsBattleEnd;
        SetAutoPlayStatus(IsAutoPlayMode ? BattleAutoPlayState.Running : BattleAutoPlayState.Off);
    }

    public void SetAutoPlayStatus(BattleAutoPlayState state, int countdown = 0) => (AutoPlayState, AutoPlayCountdown) = (state, countdown);
}
