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

    /// <summary>
    /// If the character has a backup, a missing or broken save doesn't mean that he is new. Without any readable copy, he can start over.
    /// </summary>
    private static async Task<SaveDownload> Recover(SaveDownload download)
    {
        while (Recovery is { } recovery)
        {
            var backups = (await recovery.FindBackups(FunctionManager.GetUserId()))
                .Where(static backup => backup.UserKey == FunctionManager.GetUserKey()).ToList();
            if (backups.Count == 0 && (await FunctionManager.DownloadSave(SaveCopy.Previous)).State != SaveDownloadState.Unreadable)
                break;
            switch (await AskRecoveryChoice(backups))
            {
                case RecoveryChoice.Resume:
                    await recovery.Restore(backups);
                    return await FunctionManager.DownloadSave();
                case RecoveryChoice.StartOver:
                    return new SaveDownload(SaveDownloadState.New, new SaveData());
            }
        }
        return download;
    }

    private static Task<RecoveryChoice> AskRecoveryChoice(IReadOnlyList<Backup> backups)
    {
        var choice = new TaskCompletionSource<RecoveryChoice>();
        UIManager.Instance.Pop(new PopupRecovery(backups, choice.SetResult));
        return choice.Task;
    }
}
