/*
 * Runs the ultimate skill, from the check of the gauge to the shot. UseUltimateSkill starts
 * UltimateRoutine, which stops game time, plays the close-up in real time, lets time go on and
 * then calls FireUltimate. In a battle of two players it fires at once, without a stop.
 */
namespace Quorvane.Combat;

public sealed partial class Player
{
    private const float UltimateWait = 0.7f;
    private const float SwingBefore = 0.1f;

    public bool isPlayingUltimate { get; private set; }

    /// <summary>Fires the ultimate skill if it is full. The game stands still while the hero raises its weapon.</summary>
    public void UseUltimateSkill()
    {
        if (!isDead && Battle is { isBattleEnd: false } battle && !isPlayingUltimate && !isCC_StopBehaviour && GetUltimateGuage() >= 1)
            StartRoutine(UltimateRoutine(battle));
    }

    private IEnumerator<Wait> UltimateRoutine(IBattle battle)
    {
        ultimateGuage = 0;
        playerState.ultimateUseCount++;
        if (battle.battleContents == BattleContents.PVP)
        {
            animator.Trigger("Ultimate");
            battle.Camera?.ShakeCamera(0.5f, 3);
            FireUltimate();
            yield break;
        }
        isPlayingUltimate = true;
        // A count, not a flag: the decrease at the end leaves other grounds for invincibility in
        // force.
        isInvincible++;
        animator.Trigger("Idle");
        // Lets the animation run on while the time scale is 0.
        animator.IsUnscaled = true;
        World.TimeScale = 0;
        yield return Wait.Frame;
        ShowSkillEffect("Fx_UltimateActivate");
        battle.Camera?.ToggleCloseUp(true, this);
        battle.Sound?.PlaySound(SFXType.useultimate);
        for (var left = UltimateWait; left > 0;)
        {
            // Set again each frame, in case something else has started time meanwhile.
            World.TimeScale = 0;
            // An open popup holds the countdown.
            if (!battle.IsPopupOpen)
                left -= World.RealDeltaTime;
            // The swing starts when less than 0.1 of the 0.7 seconds is left; the state check
            // keeps it from being triggered again each frame.
            if (left < SwingBefore && animator.State != "Ultimate")
                animator.Trigger("Ultimate");
            yield return Wait.Frame;
        }
        animator.IsUnscaled = false;
        battle.Camera?.ShakeCamera(0.5f, 3);
        battle.ResumeGame(false);
        battle.Camera?.ToggleCloseUp(false, this);
        FireUltimate();
        isPlayingUltimate = false;
        isInvincible--;
    }

    private void FireUltimate()
    {
        ultimateController?.SkillUse(false);
        SkillManager?.Activate_UseUltimate_ownSkills(this);
    }
}
