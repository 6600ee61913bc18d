namespace Quorvane.BattleUi;

/// <summary>
/// Lets the automatic player act after a moment in which the player may step in. It runs on real time, as the battle
/// stands still meanwhile.
/// </summary>
internal sealed class AutoPick(BattleManager battle, BattleAutoPlayState waiting, Action act)
{
    private const float Tick = 0.1f;

    private float _left = BattleManager.AutoSkillSelectDelay;
    private float _untilTick;
    private bool _isOver;

    /// <summary>Something is done, and the player gets the full time for what is left to decide.</summary>
    public void Restart()
    {
        (_left, _isOver) = (BattleManager.AutoSkillSelectDelay, false);
        Resume();
    }

    /// <summary>Once a frame. Whenever there is nothing to decide, the next decision gets its full time.</summary>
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
