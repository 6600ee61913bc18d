namespace Quorvane.Startup;

/// <summary>The start-up's backend calls: connection, account and access.</summary>
public sealed class LandingSequence(NetworkManager network)
{
    private static AuthUser? User => BackendHost.Current.Authentication.CurrentUser;

    public async Task<LandingResult> InitNetwork() =>
        await network.Init() ? LandingResult.Ok : LandingResult.Fail(ExitType.NetworkDisconnect);

    public LandingResult BindAuth()
    {
        if (User is not { } user)
            return LandingResult.Fail(ExitType.LoginFail);
        network.SetAuth(user.Uid);
        return LandingResult.Ok;
    }

    /// <summary>Whether the servers are open and accept this version; whitelisted accounts get in anyway.</summary>
    public async Task<LandingResult> CheckServerState()
    {
        if (await network.DbManager.GetServerInfo() is not { } server)
            return LandingResult.Fail(ExitType.ServerOff);
        var isOpen = server is { Deploy: true, OnAndroid: true };
        if (isOpen && !VersionUtils.IsUpdateVersion(VersionUtils.GameVersion(), server.VerAndroid ?? "0.0.0"))
            return LandingResult.Ok;
        return await IsCurrentUserWhitelisted() ? LandingResult.Ok : LandingResult.Fail(isOpen ? ExitType.VersionUpdate : ExitType.ServerOff);
    }

    /// <summary>Creates an account with its first character or, if it was lost, with all that have a backup; null if it can't be stored.</summary>
    public async Task<UserInfo?> CreateAccount()
    {
        if (User is not { } user)
            return null;
        var account = new UserInfo { uid = user.Uid, email = user.Email, deviceId = DeviceIdentity.Id, loginType = LoginManager.Instance.GetLoginType() };
        var backups = BackendHost.Current is IRecovery recovery ? await recovery.FindBackups(user.Uid) : [];
        account.currentUserIndex = backups.FirstOrDefault()?.UserIndex ?? 0;
        do
        {
            if (await CreateCharacter(account) is null)
                return null;
        }
        while (backups.Any(backup => backup.UserIndex >= account.subUsers.Count));
        if (!await network.DocumentManager.CreateUserInfo(account))
            return null;
        foreach (var backup in backups)
            await RestoreName(account.subUsers[backup.UserIndex], backup);
        EventTracker.CreateAccount(account.loginType, (ulong)account.subUsers[0].created);
        return account;
    }

    /// <summary>Selects the character to play: the current one or, if it was never created, another of the account.</summary>
    public async Task<LandingResult> FinalizeSubUser(UserInfo account)
    {
        if (await GetOrCreateCharacter(account) is not { } character)
            return LandingResult.Fail(ExitType.FailMakeSubUser);
        await network.SetSubUser(character);
        var server = await network.DbManager.GetServerPartInfo(character.serverIndex);
        if (server.Off && !await IsCurrentUserWhitelisted())
            return LandingResult.Fail(ExitType.ServerOff);
        await network.DocumentManager.UpdateUserLoginTime(account.currentUserIndex);
        return LandingResult.Ok;
    }

    /// <summary>Subscribes to account updates, and marks the game as played on this device.</summary>
    public void BeginPlay()
    {
        LocalDataManager.LoadActionLog();
        network.StartSubscribe();
        EventTracker.LoadComplete(GameSceneConfig.PlayedTime);
        LoginManager.Instance.SetFirstOpen();
    }

    private async Task<SubUserInfo?> GetOrCreateCharacter(UserInfo account)
    {
        if (account.FindCurrent() is { } current)
            return current;
        if (account.subUsers.Count > 0)
        {
            account.currentUserIndex = account.subUsers.Keys.Min();
            return await network.DocumentManager.UpdateCurrentUserIndex(account.currentUserIndex) ? account.subUsers[account.currentUserIndex] : null;
        }
        account.currentUserIndex = 0;
        return await CreateCharacter(account) is { } created && await network.DocumentManager.AddSubUserData(0, created) ? created : null;
    }

    private async Task<SubUserInfo?> CreateCharacter(UserInfo account)
    {
        if (await network.DocumentManager.MakeSubUserInfo(account, await network.DbManager.GetCurrentServerIndex()) is not { } character)
            return null;
        return account.subUsers[character.userIndex] = character;
    }

    /// <summary>If the backend has lost a hero's name, takes it from his backup.</summary>
    private async Task RestoreName(SubUserInfo character, Backup backup)
    {
        if (DataConvertManager.JsonToObject<SaveData>(backup.Save)?.PlayDataExt.Setting?.settings?.Name is { } name
            && await network.DocumentManager.GetUserSimpleData(character.numberId) is null
            && await FunctionManager.SetUserName(character.userIndex, name) is true)
            character.nickname = name;
    }

    private async Task<bool> IsCurrentUserWhitelisted() =>
        User is { } user && await network.DocumentManager.GetUserInfo() is { userState: UserStateType.White } account && account.uid == user.Uid;
}
