namespace Quorvane.Battle;

// The automatic player: panels let it make the choices after a moment in which the player may step in.
public abstract partial class BattleManager
{
    /// <summary>Seconds before the automatic player makes a choice.</summary>
    public const float AutoSkillSelectDelay = 1.5f;

    public bool IsAutoPlayMode { get; private set; }
    public BattleAutoPlayState AutoPlayState { get; private set; }
    public string AutoPlayStatusMessage { get; private set; } = "";

    /// <summary>Can't be switched on once the battle has ended.</summary>
    public void SetAutoPlayMode(bool isOn)
    {
        isOn &= !IsBattleEnd;
        var hasChanged = isOn != IsAutoPlayMode;
        IsAutoPlayMode = isOn;
        if (isOn || hasChanged)
            SetAutoPlayStatus(isOn ? BattleAutoPlayState.Running : BattleAutoPlayState.Off, isOn ? "자동 모드 진행 중" : "");
    }

    public void StopAutoPlayMode(bool showCancelMessage)
    {
        if (!IsAutoPlayMode)
            return;
        IsAutoPlayMode = false;
        SetAutoPlayStatus(showCancelMessage ? BattleAutoPlayState.Cancelled : BattleAutoPlayState.Off,
            showCancelMessage ? "자동 모드가 취소되었습니다." : "");
    }

    public void SetAutoPlayStatus(BattleAutoPlayState state, string message) =>
        (AutoPlayState, AutoPlayStatusMessage) = (state, message);

    /// <summary>Says how soon the automatic player will choose, and what.</summary>
    public void SetAutoPlayCountdown(BattleAutoPlayState state, float remainSeconds, string targetName) =>
        SetAutoPlayStatus(state, $"{Math.Max(1, (int)MathF.Ceiling(remainSeconds))}초 후 {targetName} 자동 선택");
}
