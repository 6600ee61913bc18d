using System.Security.Cryptography;
using Newtonsoft.Json;
using Quorvane.Backend.Coop;

namespace Quorvane.Backend;

/// <summary>The game's client for the document databases: publishes server and account documents to the game and manages accounts, mails and coupons.</summary>
public sealed partial class DocumentDatabaseManager(NetworkManager networkManager) : IMailNetwork
{
    private readonly Dictionary<string, IDisposable> _listeners = [];
    private int _serverIndex;
    private string _userKey = "";
    private long _numberId;

    public static DataPath CoopCol => FunctionManager.Server;

    private static IDocumentDatabase Live => BackendHost.Current.Documents(DocumentStore.Live);

    private static IDocumentDatabase CoopStore => BackendHost.Current.Documents(DocumentStore.Coop);

    private static DataPath Server => "Server";

    private static DataPath Group => Server / "Group";

    private string Uid => networkManager.GetUserId() ?? "";

    public static DataPath GetPvPDataDoc(string nid) => Group / "UserPvPData" / nid;

    public void Init() => Quit();

    /// <summary>Sets the current character; running listeners keep their paths.</summary>
    public void SetSubUser(SubUserInfo subUserInfo)
    {
        _serverIndex = subUserInfo.serverIndex;
        _userKey = subUserInfo.GetUserKey();
        _numberId = subUserInfo.numberId;
    }

    /// <summary>Listens to the server, account and character documents; replaces running listeners.</summary>
    public void StartSubscribe()
    {
        Listen(Live, Server / "Time", fields => TimeUtils.PublishTimeData(To<TimeChangeData>(fields)));
        Listen(Live, Server / "EventAll", fields => SubscribeData.EventMap.Value = To<Dictionary<string, EventType>>(fields));
        Listen(Live, Server / "EventPart", fields => SubscribeData.EventPartMap.Value = To<Dictionary<string, EventPartType>>(fields));
        Listen(Live, Server / "Contents", fields => SubscribeData.ContentsLocks.Value = To<Dictionary<string, bool>>(fields) ?? []);
        ListenToAccount();
        if (_numberId < 1)
        {
            Log.Error($"[Documents] FriendsFlag subscribe skipped, numberId: {_numberId}");
            return;
        }
        var numberId = _numberId.ToString();
        Listen(Live, Group / "FriendsFlag" / numberId, fields => SubscribeData.FriendFlag.Value = To<FriendFlag>(fields));
        Listen(CoopStore, CoopCol / "Coop" / "Invite" / numberId, OnInvite, () => SubscribeData.Invite.Value = null);
    }

    /// <summary>Asks for the account document again, as after a return from the background.</summary>
    public void ResetTimeAndVersion() => ListenToAccount();

    public void Quit()
    {
        foreach (var listener in _listeners.Values)
            listener.Dispose();
        _listeners.Clear();
    }

    /// <summary>Decrypts a document; null if that fails.</summary>
    public static T? DecryptData<T>(DataContainer container) where T : class
    {
        if (string.IsNullOrEmpty(container.Data))
            return null;
        try
        {
            return DataConvertManager.JsonToObject<T>(BackendHost.Current.Cipher.Decrypt(container.Data, container.Time));
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException or JsonException)
        {
            Log.Error($"[Documents] {typeof(T).Name} can't be read: {exception.Message}");
            return null;
        }
    }

    private static T? To<T>(IReadOnlyDictionary<string, object?> fields) => DataConvertManager.DictionaryToObject<T>(fields);

    private static void OnInvite(IReadOnlyDictionary<string, object?> fields)
    {
        var invite = To<CoopInviteDoc>(fields);
        SubscribeData.Invite.Value = invite?.ExpiresAt > TimeUtils.GetCurrentTime() ? invite : null;
    }

    private void ListenToAccount()
    {
        if (Uid is { Length: > 0 } uid)
            Listen(Live, (DataPath)"Users" / uid, fields => SubscribeData.UserInfo.Value = To<UserInfo>(fields), name: "Account");
    }

    /// <param name="database">Holds the document.</param>
    /// <param name="document">What to listen to.</param>
    /// <param name="changed">Gets the fields of the current document and of each update.</param>
    /// <param name="missing">Called when there is none.</param>
    /// <param name="name">The listener to replace; by default the path's.</param>
    private void Listen(IDocumentDatabase database, DataPath document, Action<IReadOnlyDictionary<string, object?>> changed,
        Action? missing = null, string? name = null) =>
        ReplaceListener(name ?? document.Text, database.Listen(document, snapshot =>
        {
            if (snapshot is null)
                missing?.Invoke();
            else
                TryRead(document, () => changed(snapshot.Fields));
        }));

    private void ReplaceListener(string name, IDisposable listener)
    {
        if (_listeners.Remove(name, out var earlier))
            earlier.Dispose();
        _listeners[name] = listener;
    }

    /// <summary>Ignores malformed documents.</summary>
    private static void TryRead(DataPath document, Action read)
    {
        try
        {
            read();
        }
        catch (JsonException exception)
        {
            Log.Error($"[Documents] {document.Name} can't be read: {exception.Message}");
        }
    }
}
