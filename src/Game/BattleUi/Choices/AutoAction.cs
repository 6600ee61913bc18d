namespace Quorvane.BattleUi;

/// <summary>Lets auto play act after a delay in which the player can step in. Runs on real time, because the battle is paused.</summary>
internal sealed class AutoAction(BattleManager battle, BattleAutoPlayState waitingState, Action act)
{
    private const float TickInterval = 0.1f;

    private float _remainingTime = BattleManager.AutoSkillSelectDelay;
    private float _timeUntilTick;
    private bool _hasActed;

    /// <summary>Restarts the delay after an action, for what is left to decide.</summary>
    public void Restart()
    {
        (_remainingTime, _hasActed) = (BattleManager.AutoSkillSelectDelay, false);
        Resume();
    }

    /// <summary>Call each frame. While there is nothing to decide, the delay starts over.</summary>
    public void Step(float seconds, bool isReady)
    {
        if (!isReady || !battle.IsAutoPlayMode)
        {
            (_remainingTime, _timeUntilTick, _hasActed) = (BattleManager.AutoSkillSelectDelay, 0, false);
            return;
        }
        if (_hasActed)
            return;
        if ((_timeUntilTick -= seconds) <= 0)
        {
            _timeUntilTick = TickInterval;
            battle.SetAutoPlayStatus(waitingState, Math.Max(1, (int)MathF.Ceiling(_remainingTime)));
        }
        if ((_remainingTime -= seconds) > 0)
            return;
        _hasActed = true;
        act();
        Resume();
    }

    private void Resume()
    {
        if (battle.IsAutoPlayMode)
            battle.SetAutoPlayStatus(BattleAutoPlayState.Running);
    }
}
