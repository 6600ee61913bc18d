namespace Quorvane.Startup;

/// <summary>The account's heroes. One is played at a time; switching leads through the landing scene.</summary>
public sealed class PopupServerSelect(NetworkManager network, SaveManager saves) : Popup
{
    private readonly Dictionary<long, UserSimpleData> _summaries = [];
    private List<SubUserInfo> _characters = [];

    protected override void OnOpening() => ShowCharacters(SubscribeData.UserInfo.Value);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_server_select_title,
        Column().Spaced(16).Across(Align.Stretch).Each(() => _characters, CellOf).Wide(InnerWidth),
        Button("btnNewCharacter", AskForNewCharacter, static () => Lang.K.main_popup_server_select_btn_new).WithIcon("ui_plus").Guarded().Wide(440)
            .EnabledWhile(() => _characters.Count is > 0 and < UserInfo.MaxSignInCount),
        Label("txtFull", static () => Lang.K.main_popup_server_select_txt_full_account(UserInfo.MaxSignInCount)).Sized(28).Colored(Palette.Muted),
        CloseButton(Close))
        // May open before a new player's account exists.
        .Bound(static () => SubscribeData.UserInfo.Value, (_, account) => ShowCharacters(account));

    private Flow CellOf(Func<SubUserInfo> character)
    {
        UserSimpleData? Summary() => _summaries.GetValueOrDefault(character().numberId);
        bool IsCurrentCharacter() => IsCurrent(character());
        return Row(
            PortraitWidgets.Portrait(() => character().numberId, () => Summary()?.portrait ?? 0, 130),
            Column(
                Label("txtNickname", () => character().nickname ?? "").Left(),
                Row(Icon("Icon_Power", 40), Label("txtPower", () => Summary()?.power ?? 0, PowerScore.TextOf).Colored(Palette.Value))
                    .Spaced(10).Along(Align.Start).ShownWhile(() => Summary() is not null),
                Label("txtLastLogin", () => (character().loginTime, FriendUIText.CurrentMinute), static login => FriendUIText.LastConnect(login.loginTime))
                    .Styled(TextStyles.Small).Colored(Palette.Muted).Left())
                .Spaced(2).Across(Align.Stretch).Sharing(),
            Button("btnJoin", () => SaveAndSwitch(() => network.DocumentManager.UpdateCurrentUserIndex(character().userIndex)),
                static () => Lang.K.main_popup_server_select_btn_join)
                .Primary().Guarded().Wide(200).ShownWhile(() => !IsCurrentCharacter()),
            Icon("ui_check", 64).Named("currentServer").ShownWhile(IsCurrentCharacter)).Spaced(20).Padded(20, 16, 28, 16).OnCard();
    }

    private bool IsCurrent(SubUserInfo character) => character.numberId == network.GetUserNumberId();

    private void ShowCharacters(UserInfo? account)
    {
        _characters = [.. account?.subUsers.Values.OrderByDescending(static character => character.loginTime) ?? Enumerable.Empty<SubUserInfo>()];
        _ = LoadSummaries();
    }

    /// <summary>The current hero uses live data; the others are loaded as last saved.</summary>
    private async Task LoadSummaries()
    {
        try
        {
            foreach (var character in _characters)
            {
                var summary = IsCurrent(character) ? saves.GetUserSimpleData()
                    : network.DocumentManager is { } documents ? await documents.GetUserSimpleData(character.numberId)
                    : null;
                if (summary is not null)
                    _summaries[character.numberId] = summary;
            }
        }
        catch (BackendException exception)
        {
            Log.Error("[Heroes] The summaries can't be read: " + exception.Message);
        }
    }

    private void AskForNewCharacter() =>
        GameExit.Ask(Lang.K.main_popup_server_select_btn_new, Lang.K.main_popup_server_select_txt_new, () => SaveAndSwitch(CreateCharacter));

    private static void SaveAndSwitch(Func<Task<bool>> change) =>
        _ = GameExit.SaveAndLeave(Lang.K.main_popup_server_select_title, () => _ = SwitchCharacter(change));

    private static async Task SwitchCharacter(Func<Task<bool>> change)
    {
        if (await UIManager.Instance.Load(change))
            GameManager.Instance!.GoLandingScene(ExitType.ServerChange);
        else
            UIManager.Instance.PopToastMessage(Lang.K.main_landing_networkdis_title);
    }

    private async Task<bool> CreateCharacter() =>
        SubscribeData.UserInfo.Value is { } account
        && await network.DocumentManager.MakeSubUserInfo(account, await network.DbManager.GetCurrentServerIndex()) is { } created
        && await network.DocumentManager.AddCurrentSubUser(created);
}
