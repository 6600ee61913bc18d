namespace Quorvane.Events;

// Queues the animations of what the game logic has already decided.
public sealed partial class PopupBlackjack
{
    private readonly Queue<IEnumerator<Wait>> _animations = [];
    private readonly List<RewardData> _pendingRewards = [];
    private bool _isBusy;

    /// <summary>The player knows that his turn is over.</summary>
    private bool _isDecided;

    /// <summary>Rewards are granted at once, but shown only after the cards collide.</summary>
    protected internal override bool HidesGains => _pendingRewards.Count > 0;

    private void Enqueue(IEnumerator<Wait> animation)
    {
        _animations.Enqueue(animation);
        if (_isBusy)
            return;
        _isBusy = true;
        Start(PlayQueue());
    }

    private IEnumerator<Wait> PlayQueue()
    {
        while (_animations.TryDequeue(out var animation))
            yield return Wait.Through(animation);
        _isBusy = _isDecided = _scene.IsHurried = false;
    }

    private IEnumerator<Wait> Roll(DiceRoll roll)
    {
        yield return Wait.Through(_scene.Roll(roll));
        if (roll.Total > Config.BustThreshold)
        {
            _isDecided = true;
            _scene.Say(roll.IsPlayer ? StatueSituation.PlayerBust : StatueSituation.StatueBust);
            yield return Wait.Through(_scene.Break(roll.IsPlayer));
        }
        else if (roll.IsPlayer && roll.Total >= Config.ScoreMidMin)
            _scene.Say(roll.Total == Config.BustThreshold ? StatueSituation.PlayerPerfect
                : roll.Total >= Config.ScoreHighMin ? StatueSituation.Tier19
                : StatueSituation.Tier17);
    }

    private IEnumerator<Wait> Settle(DiceRoundReward reward)
    {
        var isWin = reward.Outcome == DiceRoundOutcome.Win;
        if (reward.Outcome != DiceRoundOutcome.Bust && Game.StatueTotal <= Config.BustThreshold)
        {
            _scene.Say(isWin ? StatueSituation.StatueLoss : StatueSituation.StatueWin);
            yield return Wait.Through(_scene.Clash());
            yield return Wait.Through(_scene.Break(isPlayerCard: !isWin));
        }
        SFXManager.Instance.PlaySound(isWin ? SFXType.Success : SFXType.UI_Get);
        _scene.ShowResult(reward.Outcome switch
        {
            DiceRoundOutcome.Win => Lang.K.minigame_dice_result_win,
            DiceRoundOutcome.Loss => Lang.K.minigame_dice_result_loss,
            _ => Lang.K.minigame_dice_result_bust,
        }, reward.Score);
        yield return Wait.Through(_track.Play());
        if (_pendingRewards.Count > 0)
            UIManager.Instance.PopGetReward([.. _pendingRewards.Select(_items.ConvertToDisplayItem).OfType<ItemBase>()]);
        _pendingRewards.Clear();
        yield return Wait.Through(_scene.GatherCards());
    }
}
