namespace Quorvane.Events;

/// <summary>All rewards of a lap on the track, and what later laps will bring.</summary>
public sealed class PopupBlackjackRewardInfo : Popup
{
    private const int MaxPreviewLap = 20;
    private const float CellSize = 108;

    private EventRewardTrackHandler _track = null!;
    private int[] _slots = [];
    private RewardData[] _rewards = [];
    private int _lap;

    private int Opened => _lap == _track.Lap ? _track.CurrentSlotIndex : 0;

    public void SetRewardTrack(EventRewardTrackHandler track)
    {
        _track = track;
        ShowLap(track.Lap);
    }

    protected override Node Build() => Frame(static () => Lang.K.minigame_dice_reward_title,
        Row(
            // Reserves space for a hidden arrow, so the lap stays centered.
            Group(LapButton("btnPrevLap", -1).ShownWhile(() => _lap > _track.Lap)).Sized(84, 84),
            Label("txtRun", () => _lap, static lap => Lang.K.minigame_dice_track_lap(lap)).Styled(TextStyles.Name).Wide(260),
            Group(LapButton("btnNextLap", 1).ShownWhile(() => _lap < MaxPreviewLap)).Sized(84, 84)).Spaced(24).High(84),
        Label("txtRunProgress", () => (Opened, _rewards.Length), static progress => $"({progress.Opened}/{progress.Length})").Colored(Palette.Muted),
        Scroll("scrollRect", Column(Tiles(6).Spaced(28, 30).Each(() => _slots, RewardAt)).Padded(14, 20))
            .UpTo(1080).Wide(InnerWidth),
        Paragraph("txtInfo", () => Lang.K.minigame_dice_reward_desc(_track.GetMultiplier(int.MaxValue))).Mid().Colored(Palette.Muted).Wide(InnerWidth),
        CloseButton(Close));

    private UIButton LapButton(string name, int step) =>
        Button(name, () => ShowLap(_lap + step), Icon("ui_arrow", 44).Rotated(step < 0 ? 180 : 0)).Neutral().Sized(84, 84);

    private void ShowLap(int lap)
    {
        _lap = lap;
        _slots = [.. Enumerable.Range(0, _track.SlotCount)];
        _rewards = [.. _slots.Select(slot => _track.GetMultiplierRewardData(slot, lap)[0])];
    }

    private UIButton RewardAt(Func<int> slot) => RewardCell(() => _rewards[slot()], CellSize).TickedWhile(() => slot() < Opened);
}
