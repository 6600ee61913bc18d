namespace Quorvane.Battle;

// The battle's time scale: 0 while something covers it, otherwise the speed the player chose.
public abstract partial class BattleManager
{
    private const float ResumeRampDuration = 0.4f;
    private const int CountdownTime = 3;
    private const float SlowMotionScale = 0.1f;
    private const float RecoveryStartScale = 0.3f;
    private const float RecoveryDuration = 0.5f;

    private TimeHold? _timeHold;
    private double _pausedAt = double.NegativeInfinity;

    /// <summary>0 for the usual speed, 1 for twice that.</summary>
    public int GamePlaySpeed { get; private set; }

    /// <summary>Whether an ad has made double speed free in this battle.</summary>
    public bool HasShowGameSpeedAd { get; set; }

    /// <summary>Seconds until the fight begins; 0 for none.</summary>
    public int Countdown { get; private set; }

    public bool IsBattlePause => PausesWhenCovered && !IsBattleEnd && (Choices.Current is not null || Scene?.IsCovered == true);

    protected virtual bool PausesWhenCovered => true;

    /// <summary>Whether the player has pressed the speed button, even if it changed nothing.</summary>
    protected bool HasTriedSpeed { get; private set; }

    private float TargetTimeScale => GamePlaySpeed == 1 && !IsBattleEnd ? 2 : 1;

    public void SetGameSpeed(int speed, bool canSave)
    {
        GamePlaySpeed = speed;
        if (canSave && StageManager.Record is { } record)
            record.GameSpeed = speed == 1 ? 1 : -1;
    }

    /// <summary>Toggles the speed; false when double speed must first be unlocked by an ad.</summary>
    public bool ToggleGameSpeed()
    {
        HasTriedSpeed = true;
        if (GamePlaySpeed == 0 && !IsFastSpeedFree)
            return false;
        SetGameSpeed(1 - GamePlaySpeed, OwnsFastSpeed);
        return true;
    }

    protected bool IsFastSpeedFree => HasShowGameSpeedAd || OwnsFastSpeed;

    private bool OwnsFastSpeed => AdManager.Instance.HasRemoveAd() || Services.Abilities.ValueOf(AbilityType.GameSpeed) > 0;

    /// <summary>Owners of double speed keep their last setting. The first chapter has no button for it.</summary>
    private int GetInitialSpeed() => OwnsFastSpeed && StageManager.Record is not { GameSpeed: -1 } && !IsFirstChapter ? 1 : 0;

    /// <summary>Nearly stops time for some real seconds, then speeds it up again.</summary>
    private IEnumerator<Wait> SlowAnimationRoutine(float duration)
    {
        var end = World.RealTime + duration;
        using var hold = World.HoldTime(() => World.RealTime < end
            ? SlowMotionScale
            : float.Lerp(RecoveryStartScale, 1, (float)(World.RealTime - end) / RecoveryDuration));
        yield return Wait.RealSeconds(duration + RecoveryDuration);
    }

    /// <summary>Counts down to a fight; the panel shows it.</summary>
    protected IEnumerator<Wait> CountDown()
    {
        for (Countdown = CountdownTime; Countdown > 0; Countdown--)
        {
            Sound?.PlaySound(SFXType.Countdown);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>Ramps the speed up after a pause.</summary>
    private float GetTimeScale()
    {
        if (IsBattlePause)
        {
            _pausedAt = World.RealTime;
            // Let a dying hero fall to the ground behind the revive popup.
            return Player is { IsDead: true } ? 1 : 0;
        }
        var progress = IsBattleEnd ? 1 : Math.Min(1, (float)(World.RealTime - _pausedAt) / ResumeRampDuration);
        return TargetTimeScale * progress * progress;
    }
}
