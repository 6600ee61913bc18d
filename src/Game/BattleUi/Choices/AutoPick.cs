namespace Quorvane.BattleUi;

/// <summary>Lets auto play act after a delay in which the player can step in. Runs on real time, because the battle is paused.</summary>
internal sealed class AutoPick(BattleManager battle, BattleAutoPlayState waiting, Action act)
{
    private const float Tick = 0.1f;

    private float _left = BattleManager.AutoSkillSelectDelay;
    private float _untilTick;
    private bool _isOver;

    /// <summary>Restarts the delay after an action, for what is left to decide.</summary>
    public void Restart()
    {
        (_left, _isOver) = (BattleManager.AutoSkillSelectDelay, false);
        Resume();
    }

    /// <summary>Call each frame. While there is nothing to decide, the delay starts over.</summary>
    public void Step(float seconds, bool isReady)
    {
        if (!isReady || !battle.IsAutoPlayMode)
        {
            (_left, _untilTick, _isOver) = (BattleManager.AutoSkillSelectDelay, 0, false);
            return;
        }
        if (_isOver)
            return;
        if ((_untilTick -= seconds) <= 0)
        {
            _untilTick = Tick;
            battle.SetAutoPlayStatus(waiting, Math.Max(1, (int)MathF.Ceiling(_left)));
        }
        if ((_left -= seconds) > 0)
            return;
        _isOver = true;
        act();
        Resume();
    }

    private void Resume()
    {
        if (battle.IsAutoPlayMode)
            battle.SetAutoPlayStatus(BattleAutoPlayState.Running);
    }
}
