namespace Quorvane.Progression;

// Digging on the board, by hand or automatically.
public sealed partial class RuneExcavationBoard
{
    private void ClaimReward()
    {
        if (_excavation.ClaimNextLevelReward() is { Count: > 0 } rewards)
            UIManager.Instance.PopGetReward(rewards);
        else
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_rune_summon_bonus_remain(_excavation.PointToNextReward, _excavation.NextRewardLevel));
    }

    private void Start(int multiply)
    {
        if (_isFinishing || !_excavation.StartExcavation(multiply))
        {
            StopAuto();
            return;
        }
        ShowBoard();
        StartAuto();
    }

    /// <summary>Before a run, pressing a cell shakes the buttons that start one.</summary>
    private void Dig(int cell)
    {
        if (!IsRunning)
        {
            _startOneButton.Shake();
            _startFiveButton.Shake();
        }
        else if (!_isAuto)
            Open(cell);
    }

    private void Open(int cell)
    {
        if (_isFinishing || _excavation.TryOpenTile(cell) is not { } opened)
            return;
        _tiles[cell] = opened.Tile;
        this.Crumble(_cells[cell].RectOn(this), Palette.Of(MineTileType.Rock), 1);
        SFXManager.Instance.PlaySound(opened.Tile is RuneExcavationTileType.Key ? SFXType.UI_Success : SFXType.Break_Barrier);
        if (opened.Rewards is not { } rewards)
            return;
        _pendingRewards.AddRange(rewards);
        _isFinishing = true;
        this.Start(Finish());
    }

    /// <summary>Opens the chest; automatic digging shows all rewards at the end.</summary>
    private IEnumerator<Wait> Finish()
    {
        yield return Wait.RealSeconds(FinishDelay);
        _isFinishing = false;
        ShowBoard();
        if (_isAuto)
        {
            Start(_multiply);
            yield break;
        }
        _chest.Animate(0.6f, Easing.Linear, progress => _chest.Shift = new Vector2(MathF.Sin(progress * progress * 60) * 12 * (1 - 0.7f * progress), 0));
        yield return Wait.RealSeconds(0.6f);
        _chest.Animate(0.24f, Easing.BackOut, progress => _chest.Scale = new Vector2(float.Lerp(0.92f, 1, progress)));
        ShowRewards();
    }

    private void ShowRewards()
    {
        if (_pendingRewards.Count == 0)
            return;
        var merged = _items.Merge(_pendingRewards);
        _pendingRewards.Clear();
        UIManager.Instance.PopGetReward(merged);
    }

    private void ToggleAuto(bool isOn)
    {
        if (isOn && _excavation.LevelIndex + 1 < AutoLevel)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_rune_excavate_autolock(AutoLevel));
            return;
        }
        _isAuto = isOn;
        StartAuto();
    }

    private void StopAuto()
    {
        if (!_isAuto)
            return;
        _isAuto = false;
        if (!_isFinishing)
            ShowRewards();
    }

    private void StartAuto()
    {
        if (_isAuto && _excavation.HasActiveBoard && _autoRoutine is not { IsRunning: true })
            _autoRoutine = this.Start(OpenRandomCells());
    }

    private IEnumerator<Wait> OpenRandomCells()
    {
        while (_isAuto && (_excavation.HasActiveBoard || _isFinishing))
        {
            yield return Wait.RealSeconds(AutoOpenInterval);
            var coveredCells = Enumerable.Range(0, _tiles.Length).Where(cell => _tiles[cell] is null).ToList();
            if (_isAuto && !_isFinishing && coveredCells.Count > 0)
                Open(coveredCells[Gambler.Gamble(coveredCells.Count)]);
        }
    }
}
