namespace Quorvane.Lobby;

/// <summary>Offers a hidden chest's contents for an advertisement.</summary>
public sealed class PopupHiddenChest(HiddenBoxManager boxes, ItemManager items, SaveManager saves) : Popup
{
    private int _key;
    private IReadOnlyList<RewardData> _rewards = [];

    public void SetData(int key) => _key = key;

    protected override void OnOpening() => _rewards = boxes.GetRewardData(_key);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_hiddenchest_title,
        Group(Icon("rays", 420).Centered().Rotating().Faded(0.4f), Icon("HiddenChest", 240).Centered()).Sized(800, 320).Clipped().OnWell(),
        Row().Spaced(24).Along(Align.Middle).Each(() => _rewards, static reward => RewardCell(reward)),
        Button("btnGetAD", () => AdManager.Instance.ShowReward(_ => TakeRewards(), "hiddenChestAd"), static () => Lang.K.main_free)
            .WithIcon("ui_gift").Primary().Guarded().Wide(440),
        CloseButton(Close));

    /// <summary>Moves the camera back from the chest.</summary>
    protected override void OnClosed() => CameraManager.Instance?.ReturnToMiddle(0.3f);

    private void TakeRewards()
    {
        if (boxes.FindHiddenBox(_key) is not { IsInit: true })
            return;
        var granted = items.Add(_rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.HiddenChest, isMerge: true);
        boxes.GetHiddenBox(_key);
        CloseQuietly();
        UIManager.Instance.PopGetReward(granted);
        saves.LateSaveData();
    }
}
