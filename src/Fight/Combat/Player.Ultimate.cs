namespace Quorvane.Combat;

public sealed partial class Player
{
    private const float UltimateWait = 0.7f;
    private const float SwingBefore = 0.1f;

    public bool IsPlayingUltimate { get; private set; }

    /// <summary>Fires the ultimate skill if it is full. The game stands still while the hero raises its weapon.</summary>
    public void UseUltimateSkill()
    {
        if (!IsDead && Battle is { IsBattleEnd: false } battle && !IsPlayingUltimate && !IsCCStopBehaviour && GetUltimateGauge() >= 1)
            StartRoutine(UltimateRoutine(battle));
    }

    private IEnumerator<Wait> UltimateRoutine(IBattle battle)
    {
        UltimateGauge = 0;
        PlayerState.UltimateUseCount++;
        if (battle.BattleContents == BattleContents.PVP)
        {
            Animator.Play(Motion.Cast);
            battle.Camera?.ShakeCamera(0.5f, 3);
            FireUltimate();
            yield break;
        }
        IsPlayingUltimate = true;
        Invincibilities++;
        Animator.Play(Motion.Idle);
        Animator.IsUnscaled = true;
        World.TimeScale = 0;
        yield return Wait.Frame;
        ShowSkillEffect("Fx_UltimateActivate");
        battle.Camera?.ToggleCloseUp(true, this);
        battle.Sound?.PlaySound(SFXType.useultimate);
        for (var left = UltimateWait; left > 0;)
        {
            World.TimeScale = 0;
            if (!battle.IsPopupOpen)
                left -= World.RealDeltaTime;
            if (left < SwingBefore && Animator.Motion != Motion.Cast)
                Animator.Play(Motion.Cast);
            yield return Wait.Frame;
        }
        Animator.IsUnscaled = false;
        battle.Camera?.ShakeCamera(0.5f, 3);
        battle.ResumeGame(false);
        battle.Camera?.ToggleCloseUp(false, this);
        FireUltimate();
        IsPlayingUltimate = false;
        Invincibilities--;
    }

    private void FireUltimate()
    {
        UltimateController?.Unleash();
        foreach (var skill in Answering<IUltimateUsed>())
            skill.UltimateUsed();
    }
}
