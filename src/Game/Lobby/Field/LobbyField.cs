namespace Quorvane.Lobby;

/// <summary>The field behind the lobby, to look around in. It has hidden chests, a chest with the idle rewards, and a sword that won't budge.</summary>
public sealed class LobbyField : Node
{
    /// <summary>The first chapter with chests, counted from 0.</summary>
    private const int FirstChestChapter = 4;

    private const long RespawnSeconds = HiddenBoxManager.CreateBoxTime / TimeUtils.OneSecondMillisecond;

    private readonly HiddenBoxManager _boxes;
    private readonly StageManager _stages;

    /// <summary>Holds all that stands on it, so that a drag may also begin on a chest.</summary>
    private readonly CameraDragArea _ground = new() { InterceptsDrags = true };

    public LobbyField(HiddenBoxManager boxes, StageManager stages, INavigationManager navigation, IContentLockManager locks)
    {
        (_boxes, _stages) = (boxes, stages);
        this.Named("LobbyField").Filling().With(_ground.Filling())
            .ShownWhile(static () => MainUI.IsInLobby() && UIManager.Instance.GetTopPanel() is PanelType.Panel_Main
                && BattleManager.Instance is { BattleContents: BattleContents.IdleStage });
        for (var key = 0; key < HiddenBoxManager.MaxHiddenBoxCount; key++)
            AddChest(key);
        _ground.Add(new FieldObject("IdleChest", "Chest", new Vector3(3.1f, 0, 5.6f), 0.5f, 130, () => navigation.NavigateTo(ViewLocale.MainPopupFastClear))
            .ShownWhile(() => !locks.IsLocked(ViewLocale.MainPopupFastClear)));
        _ground.Add(new FieldObject("FieldSword", "Monster_Excaliver", new Vector3(-3.1f, 0, 5.6f), 0.4f, 170,
            static () => UIManager.Instance.PopToastMessage(Lang.K.main_panel_main_excaliver)));
    }

    private void AddChest(int key)
    {
        var chest = new FieldObject("HiddenChest" + key, "HiddenChest", HiddenBoxManager.GetCirclePosition(key), 0.55f, 150, () => Open(key));
        chest.ShownWhile(() => _stages.Record?.Chapter >= FirstChestChapter);
        chest.Bound(() => IsChestReady(key), static (chest, isReady) => chest.IsFaint = !isReady);
        chest.Add(Bar(() => 1 - (float)SecondsLeft(key) / RespawnSeconds, Palette.Progress)
            .With(Label("txtRemainTime", () => SecondsLeft(key), static seconds => TimeSpan.FromSeconds(seconds).ToString(@"hh\:mm\:ss"))
                .Styled(TextStyles.Small.Outlined()).Filling())
            .Sized(150, 36).Pinned(0.5f, 0, 0, 25).ShownWhile(() => !IsChestReady(key)));
        _ground.Add(chest);
        Add(Group(new OffscreenIndicator(chest.Body, "Play_Icon_Chest", () => Open(key))).Filling().ShownWhile(() => IsChestReady(key)));
    }

    private long SecondsLeft(int key) => _boxes.GetRemainTime(key) / TimeUtils.OneSecondMillisecond;

    private bool IsChestReady(int key) => _boxes.FindHiddenBox(key) is { IsInit: true };

    private void Open(int key)
    {
        if (IsChestReady(key))
            UIManager.Instance.Pop<PopupHiddenChest>(popup => popup.SetData(key));
    }
}
