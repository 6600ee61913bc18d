using System.Globalization;

namespace Quorvane.Events;

/// <summary>
/// The rewards of a lap on a strip. It scrolls from the last position shown to the player's, lap by lap, and
/// every reward that it passes bounces. The next one is larger, and the last one of the lap is always visible.
/// </summary>
internal sealed class RewardTrackView : Node
{
    private const float Spacing = 108;
    private const float NodeSize = 84;
    private const float ViewportWidth = 696;
    private const float PinRatio = 0.35f;

    private readonly EventRewardTrackHandler _track;
    private readonly int[] _milestones;
    private readonly RewardData[] _rewards;
    private readonly Node[] _nodes;
    private readonly Node _strip;
    private readonly Bar _bar;
    private readonly Node _lastReward;
    private readonly RewardMilestoneCursor _milestoneCursor = new();
    private RewardTrackStage _stage;
    private int _lap;
    private float _point;

    public RewardTrackView(EventRewardTrackHandler track)
    {
        _track = track;
        _milestones = [.. Enumerable.Range(1, track.SlotCount).Select(slot => slot * track.PointsPerSlot)];
        _rewards = new RewardData[track.SlotCount];
        _nodes = [.. Enumerable.Range(0, track.SlotCount).Select(MakeNode)];
        _strip = Group(_nodes);
        _bar = new Bar("bar_back", "bar_fill", Palette.Progress);
        _lastReward = RewardCell(() => _rewards[^1], 104);
        this.Sized(InnerWidth, 196).With(
            Label("txtLap", () => (Lap: _lap, Point: (int)_point),
                    position => $"{Lang.K.minigame_dice_track_lap(position.Lap)} ({position.Point}/{_milestones[^1]})")
                .Left().At(8, 0, 540, 40),
            Group(_strip).Clipped().At(0, 44, ViewportWidth, 112),
            _bar.At(0, 158, ViewportWidth, 38).With(
                Label("txtGauge", () => (int)_point % track.PointsPerSlot, points => $"{points}/{track.PointsPerSlot}")
                    .Styled(TextStyles.Small.Outlined()).Filling()),
            Label(static () => Lang.K.minigame_dice_finalreward).Styled(TextStyles.Small).Colored(Palette.Muted).Right().At(560, 0, 264, 40),
            _lastReward.CenterAt(InnerWidth - 56, 124));
        // A reward hidden mid-bounce would otherwise reappear at the wrong size.
        foreach (var reward in (Node[])[.. _nodes, _lastReward])
            reward.WhenShown(static reward => reward.Scale = Vector2.One);
    }

    private int CurrentPoint => _track.CurrentSlotIndex * _track.PointsPerSlot + _track.Progress;

    /// <summary>Jumps to the player's position.</summary>
    public void Snap()
    {
        ShowLap(_track.Lap);
        _milestoneCursor.Reset(_track.CurrentSlotIndex);
        Show(CurrentPoint);
    }

    public IEnumerator<Wait> Play()
    {
        while (_lap < _track.Lap)
        {
            yield return Wait.Through(ScrollTo(_milestones[^1]));
            yield return Wait.RealSeconds(0.5f);
            ShowLap(_lap + 1);
            UIManager.Instance.PopToastMessage(
                Lang.K.minigame_dice_toast_lap_up(_lap, _track.GetMultiplier(_lap).ToString("0.#", CultureInfo.InvariantCulture)));
            _milestoneCursor.Reset(0);
            Show(0);
        }
        yield return Wait.Through(ScrollTo(CurrentPoint));
    }

    private IEnumerator<Wait> ScrollTo(int target)
    {
        var (from, passedMilestones) = (_point, RewardTrackLayout.ClaimsOf(_milestones, target) - _milestoneCursor.Shown);
        var seconds = RewardTrackLayout.TweenDuration(passedMilestones, 0.45f, 0.22f);
        Animate(seconds, Easing.CubicOut, progress => Show(float.Lerp(from, target, progress)));
        yield return Wait.RealSeconds(seconds + 0.02f);
    }

    private void ShowLap(int lap)
    {
        _lap = lap;
        for (var slot = 0; slot < _rewards.Length; slot++)
            _rewards[slot] = _track.GetMultiplierRewardData(slot, lap)[0];
    }

    private void Show(float point)
    {
        _point = point;
        var progress = RewardTrackLayout.WorldProgress(_milestones, point, Spacing);
        var length = RewardTrackLayout.TrackLength(_nodes.Length, Spacing);
        var offset = RewardTrackLayout.ContainerOffset(progress, ViewportWidth, PinRatio, length);
        _strip.Shift = new Vector2(-offset, 0);
        _bar.Value = point % _track.PointsPerSlot / _track.PointsPerSlot;
        PulseAtEnd(RewardTrackLayout.GetStage(offset, RewardTrackLayout.MaxOffset(length, ViewportWidth)));
        while (_milestoneCursor.TryNext(RewardTrackLayout.ClaimsOf(_milestones, point), out var index))
        {
            var node = _nodes[index];
            SFXManager.Instance.PlaySound(SFXType.UI_Get);
            node.Animate(0.25f, Easing.Swing, progress => node.Scale = new Vector2(1 + 0.3f * progress));
        }
    }

    /// <summary>Pulses the last reward once the strip reaches its end.</summary>
    private void PulseAtEnd(RewardTrackStage stage)
    {
        if (stage == RewardTrackStage.EndHeadMove && _stage != stage)
            _lastReward.Animate(0.5f, Easing.Swing, progress => _lastReward.Scale = new Vector2(1 + 0.18f * progress));
        _stage = stage;
    }

    private Node MakeNode(int slot)
    {
        var middleX = RewardTrackLayout.NodeX(slot, Spacing);
        return Group(
            RewardCell(() => _rewards[slot], NodeSize).Bound(() => slot.CompareTo(_milestoneCursor.Shown), static (cell, order) =>
                (cell.Opacity, cell.Scale) = (order < 0 ? 0.45f : 1, new Vector2(order == 0 ? 1.15f : 1))),
            Icon("ui_check", 48).Centered().ShownWhile(() => slot < _milestoneCursor.Shown))
            .Sized(NodeSize, NodeSize).CenterAt(middleX, 56)
            .ShownWhile(() => Math.Abs(middleX + _strip.Shift.X - ViewportWidth / 2) < ViewportWidth / 2 + NodeSize);
    }
}
