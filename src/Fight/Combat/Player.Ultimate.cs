namespace Quorvane.Combat;

public sealed partial class Player
{
    private const float RaiseWeaponTime = 0.7f;
    private const float SwingLeadTime = 0.1f;

    public bool IsPlayingUltimate { get; private set; }

    public bool CanUseUltimate => !IsDead && Battle is { IsBattleStart: true, IsBattleEnd: false }
        && !IsPlayingUltimate && !IsCCStopBehavior && GetRageShare() >= 1;

    /// <summary>Fires the ultimate skill if it is charged. Except in PvP, time stops while the hero raises his weapon.</summary>
    public void UseUltimateSkill()
    {
        if (CanUseUltimate)
            StartRoutine(UltimateRoutine(Battle!));
    }

    private IEnumerator<Wait> UltimateRoutine(IBattle battle)
    {
        RageSeconds = 0;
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
        yield return Wait.Through(RaiseWeapon(battle));
        battle.Camera?.ShakeCamera(0.5f, 3);
        battle.Camera?.ToggleCloseUp(false, this);
        FireUltimate();
        IsPlayingUltimate = false;
        Invincibilities--;
    }

    private IEnumerator<Wait> RaiseWeapon(IBattle battle)
    {
        using var hold = World.HoldTime();
        Animator.Play(Motion.Idle);
        Animator.IsUnscaled = true;
        yield return Wait.Frame;
        ShowSkillEffect("Fx_UltimateActivate");
        battle.Camera?.ToggleCloseUp(true, this);
        battle.Sound?.PlaySound(SFXType.useultimate);
        for (var remaining = RaiseWeaponTime; remaining > 0 || battle.IsBattlePause;)
        {
            if (!battle.IsBattlePause)
                remaining -= World.RealDeltaTime;
            if (remaining < SwingLeadTime && Animator.Motion != Motion.Cast)
                Animator.Play(Motion.Cast);
            yield return Wait.Frame;
        }
        Animator.IsUnscaled = false;
    }

    private void FireUltimate()
    {
        UltimateController?.Unleash();
        foreach (var skill in SkillsOfType<IUltimateUsed>())
            skill.UltimateUsed();
    }
}
