namespace Quorvane.Battle;

// The battle owns the speed of time: paused, slowed down, running, or running twice as fast.
public abstract partial class BattleManager
{
    private const float ResumeRampDuration = 0.4f;
    private const int CountdownTime = 3;
    private const float SlowMotion = 0.1f;
    private const float SlowMotionEnd = 0.3f;
    private const float SlowMotionRecovery = 0.5f;

    private Routine? _resumeRampRoutine;

    /// <summary>0 for the usual speed, 1 for twice that.</summary>
    public int GamePlaySpeed { get; private set; }

    /// <summary>An advertisement has made the higher speed free in this battle.</summary>
    public bool HasShowGameSpeedAd { get; set; }

    /// <summary>Seconds until the fight begins; 0 for none.</summary>
    public int Countdown { get; private set; }

    private float TargetTimeScale => GamePlaySpeed == 1 ? 2 : 1;

    public virtual void PauseGame()
    {
        if (IsBattlePause)
            return;
        StopResumeRamp();
        World.TimeScale = 0;
        IsBattlePause = true;
    }

    /// <param name="smooth">Time gathers speed instead of running at once.</param>
    public virtual void ResumeGame(bool smooth)
    {
        IsBattlePause = false;
        StopResumeRamp();
        if (smooth)
            _resumeRampRoutine = StartRoutine(ResumeRampRoutine());
        else
            World.TimeScale = TargetTimeScale;
    }

    public void StopResumeRamp()
    {
        if (_resumeRampRoutine is null)
            return;
        _resumeRampRoutine.Stop();
        _resumeRampRoutine = null;
        World.FixedStepLength = BaseFixedDeltaTime;
    }

    public void SetGameSpeed(int step, bool canSave)
    {
        GamePlaySpeed = step;
        World.TimeScale = TargetTimeScale;
        if (canSave && StageManager.Record is { } record)
            record.GameSpeed = step == 1 ? 1 : -1;
    }

    /// <summary>Changes the speed; false when the higher one must first be earned by an advertisement.</summary>
    public virtual bool ToggleGameSpeed()
    {
        if (GamePlaySpeed == 0 && !IsFastSpeedFree)
            return false;
        SetGameSpeed(1 - GamePlaySpeed, OwnsFastSpeed);
        return true;
    }

    protected bool IsFastSpeedFree => HasShowGameSpeedAd || OwnsFastSpeed;

    private bool OwnsFastSpeed => AdManager.Instance.HasRemoveAd() || Services.Abilities.GetAbility(AbilityType.GameSpeed)?.Stat > 0;

    /// <summary>Who owns the higher speed finds it as he left it. The first chapter has no button for it.</summary>
    private int FirstSpeed() => OwnsFastSpeed && StageManager.Record is not { GameSpeed: -1 }
        && !IsFirstChapter ? 1 : 0;

    /// <summary>Time nearly stands still for that many real seconds, then recovers.</summary>
    protected IEnumerator<Wait> SlowAnimationRoutine(float duration)
    {
        var usual = World.TimeScale;
        try
        {
            SetSlowTime(SlowMotion);
            yield return Wait.RealSeconds(duration);
            for (var elapsed = 0f; elapsed < SlowMotionRecovery; elapsed += World.RealDeltaTime)
            {
                SetSlowTime(float.Lerp(SlowMotionEnd, usual, elapsed / SlowMotionRecovery));
                yield return Wait.Frame;
            }
        }
        finally
        {
            (World.TimeScale, World.FixedStepLength) = (usual, BaseFixedDeltaTime);
        }
    }

    /// <summary>The last seconds before a fight; the panel shows them.</summary>
    protected IEnumerator<Wait> CountDown()
    {
        for (Countdown = CountdownTime; Countdown > 0; Countdown--)
            yield return Wait.Seconds(1);
    }

    private void SetSlowTime(float scale) => (World.TimeScale, World.FixedStepLength) = (scale, scale * BaseFixedDeltaTime);

    private IEnumerator<Wait> ResumeRampRoutine()
    {
        var elapsed = 0f;
        while (elapsed < ResumeRampDuration && !IsBattlePause && !IsBattleEnd)
        {
            elapsed += World.RealDeltaTime;
            var way = Math.Min(elapsed / ResumeRampDuration, 1);
            World.TimeScale = TargetTimeScale * way * way;
            World.FixedStepLength = Math.Max(0.05f, World.TimeScale) * BaseFixedDeltaTime;
            yield return Wait.Frame;
        }
        if (!IsBattlePause && !IsBattleEnd)
            World.TimeScale = TargetTimeScale;
        World.FixedStepLength = BaseFixedDeltaTime;
        _resumeRampRoutine = null;
    }
}
