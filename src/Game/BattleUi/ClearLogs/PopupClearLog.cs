namespace Quorvane.BattleUi;

/// <summary>Who last won the current battle's level.</summary>
/// <param name="battle">Whose level it is about.</param>
/// <param name="pause">Pauses the battle while the list is open, if nothing else does.</param>
internal sealed class PopupClearLog(BattleManager battle, BattleChoice? pause = null) : Popup
{
    private IReadOnlyList<ClearLogData> _logs = [];
    private bool _isLoading;
    private bool _hasFailed;

    internal void SetData(IReadOnlyList<ClearLogData> logs) => _logs = logs;

    protected override Node Build() => Frame(static () => Lang.K.main_clearlog_title,
        Label("txtTitle", battle.GetStageTitle).Colored(Palette.Heading),
        Column(
            List("clearLogs", () => _logs, InnerWidth - 32, 152, RowOf).UpTo(828).ShownWhile(() => _logs.Count > 0),
            EmptyState("atlas_main_icon_mainranking",
                () => _isLoading ? "" : _hasFailed ? Lang.K.main_landing_networkdis_title : Lang.K.main_popup_clearlog_empty,
                () => _logs.Count == 0))
            .Padded(16, 16).Across(Align.Stretch).OnWell().Wide(InnerWidth),
        CloseButton(Close));

    protected override void OnOpening() => _ = Load();

    protected override void OnClosed() => pause?.Close();

    private async Task Load()
    {
        if (battle.Services.Network is not { DbManager: { } database } network)
            return;
        (_isLoading, _hasFailed) = (true, false);
        try
        {
            _logs = await database.GetStageClearLog(battle.BattleContents, battle.BattleLevel);
            // A run keeps the portrait that its winner had then.
            foreach (var ownLog in _logs.Where(log => log.StatData.numberId == network.GetUserNumberId()))
                ownLog.StatData.portrait = battle.Services.Saves.GetPortraitCode();
        }
        catch (BackendException exception)
        {
            Log.Error("[Log] The clear log can't be read: " + exception.Message);
            _hasFailed = true;
        }
        _isLoading = false;
    }

    private Node RowOf(Func<ClearLogData> log) => Touchable("btnSelect", () => UIManager.Instance.Pop(new PopupUserClearLog(battle, log())),
        PortraitWidgets.Portrait(() => log().StatData.numberId, () => log().StatData.portrait, 112),
        Column(
            Label("txtPlayerName", () => log().StatData.name ?? "").Left(),
            Row(Icon("Icon_Power", 40), Label("txtBattlePower", () => log().StatData.power, PowerScore.TextOf).Colored(Palette.Value))
                .Spaced(10).Along(Align.Start)).Spaced(4).Across(Align.Stretch).Sharing(),
        Tag(static () => Lang.K.main_skill_reference, static () => Palette.Value)
            .ShownWhile(() => battle.TrackedClearLogData?.StatData.numberId == log().StatData.numberId),
        Icon("ui_arrow", 40)).Spaced(20).Padded(20, 16, 28, 16).OnCard();
}
