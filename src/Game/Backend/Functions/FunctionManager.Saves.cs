using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Quorvane.Backend;

public static partial class FunctionManager
{
    /// <summary>Sends the whole save. It is serialized at once, so later changes can't corrupt it; encryption and writing run on other threads.</summary>
    public static async Task<ResData> SetUserData(SaveData save)
    {
        var uid = GetUserId();
        if (uid.Length == 0)
        {
            Log.Info("[Save] [Functions] SetData Error User Not Found");
            return ResData.Failure("User Not Found");
        }
        var time = TimeUtils.GetCurrentTime();
        var text = SerializeSave(save, uid, time);
        var cipher = BackendHost.Current.Cipher;
        Log.Info($"[Functions] SetData Req: {uid} {Server} {time}");
        var userKey = GetUserKey();
        var response = await FunctionCall(FunctionType.SetUser, new()
        {
            ["server"] = Server,
            ["uid"] = uid,
            ["userKey"] = userKey,
            ["data"] = await Task.Run(() => cipher.Encrypt(text.ToString(), time)),
            ["time"] = time,
        });
        Log.Info($"[Save] [Functions] Res: {response.Code} {response.Msg}");
        return response;
    }

    /// <summary>The part of saving that blocks the loop's thread: stamps and serializes the document.</summary>
    public static StringBuilder SerializeSave(SaveData save, string uid, long time)
    {
        save.VersionUp(time);
        var version = save.PlayData.Version ??= new VersionData();
        version.AppVersion = VersionUtils.GameVersion();
        version.uid = uid;
        return SaveText.Serialize(save);
    }

    /// <summary>The character's save: a new one if it has none yet, null if it can't be loaded.</summary>
    public static async Task<SaveData?> GetUserData() => (await DownloadSave()).Save;

    /// <summary>Downloads the save or the previous copy, and reports the outcome.</summary>
    public static async Task<SaveDownload> DownloadSave(SaveCopy copy = SaveCopy.Latest)
    {
        var response = await FunctionCall(FunctionType.GetUser, new()
        {
            ["uid"] = GetUserId(),
            ["server"] = Server,
            ["userKey"] = GetUserKey(),
            ["copy"] = copy.ToString(),
        });
        Log.Info($"[Functions] GetData Res: {response.Code} {response.Msg} {response.Time}");
        if (!response.IsSuccess)
            return new SaveDownload(SaveDownloadState.NotReached, Message: response.Msg);
        if (response.Data is not string { Length: > 0 } text)
            return new SaveDownload(SaveDownloadState.New, new SaveData());
        return Read(text, response.Time);
    }

    private static SaveDownload Read(string cipherText, long time)
    {
        try
        {
            var text = BackendHost.Current.Cipher.Decrypt(cipherText, time);
            var save = DataConvertManager.JsonToObject<SaveData>(text) ?? throw new JsonException("The save is empty.");
            return new SaveDownload(IsFromNewerVersion(save) ? SaveDownloadState.NewerVersion : SaveDownloadState.Loaded, save, Time: time);
        }
        catch (Exception exception) when (exception is JsonException or FormatException or CryptographicException)
        {
            Log.Error($"[Save] The save of {TimeUtils.TimestampToDateTime(time):u} can't be read: {exception.Message}");
            SaveQuarantine.Add(GetUserId(), GetUserKey(), cipherText, time);
            return new SaveDownload(SaveDownloadState.Unreadable, Message: exception.Message, Time: time);
        }
    }

    private static bool IsFromNewerVersion(SaveData save) =>
        Version.TryParse(save.PlayData.Version?.AppVersion, out var writer) && writer > Version.Parse(VersionUtils.GameVersion());
}
