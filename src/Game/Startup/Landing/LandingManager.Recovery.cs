namespace Quorvane.Startup;

// Recovers missing progress. Nothing is created until the player has decided how to continue.
public sealed partial class LandingManager
{
    private static IRecovery? Recovery => BackendHost.Current as IRecovery;

    private async Task<LandingResult> ConnectToBackend()
    {
        var result = await _sequence.InitNetwork();
        while (_network.Status == BackendStatus.Lost && Recovery is { } recovery)
        {
            var backups = await recovery.FindBackups();
            switch (await AskRecoveryChoice(backups))
            {
                case RecoveryChoice.Resume:
                    await recovery.Restore(backups);
                    break;
                case RecoveryChoice.StartOver:
                    recovery.StartOver();
                    if (backups is [var newest, ..])
                        GuestLoginManager.Instance.ForgetAccount(newest.Uid);
                    break;
            }
            result = await _sequence.InitNetwork();
        }
        return result;
    }

    /// <summary>If the character has a backup, a missing or broken save doesn't mean that he is new.</summary>
    private static async Task<SaveDownload> Recover(SaveDownload download)
    {
        if (Recovery is not { } recovery
            || (await recovery.FindBackups(FunctionManager.GetUserId()))
                .FirstOrDefault(static backup => backup.UserKey == FunctionManager.GetUserKey()) is not { } backup)
            return download;
        if (await AskRecoveryChoice(backup) == RecoveryChoice.StartOver)
            return new SaveDownload(SaveDownloadState.New, new SaveData());
        await recovery.Restore(backup);
        return await FunctionManager.DownloadSave();
    }

    private static Task<RecoveryChoice> AskRecoveryChoice(params IReadOnlyList<Backup> backups)
    {
        var choice = new TaskCompletionSource<RecoveryChoice>();
        UIManager.Instance.Pop(new PopupRecovery(backups, choice.SetResult));
        return choice.Task;
    }
}
