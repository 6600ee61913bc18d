namespace Quorvane.Backend.Coop;

// Follows a running session: which one the player is in, its document, and the events of both players.
public sealed partial class CoopDataManager
{
    private IDisposable? _playListener;
    private IDisposable? _sessionListener;
    private IDisposable? _eventListener;

    public string CurrentSid { get; private set; } = "";

    public string PeerId { get; private set; } = "";

    private static IDocumentDatabase CoopStore => BackendHost.Current.Documents(DocumentStore.Coop);

    private static DataPath Root => DocumentDatabaseManager.CoopCol / "Coop";

    private string OwnId => networkManager.GetUserNumberId() is > 0 and var numberId ? numberId.ToString() : "";

    /// <summary>Reports when the player enters a session with a partner.</summary>
    public void StartPlayListener(Action<CoopPlayDoc> callback)
    {
        if (OwnId.Length == 0)
        {
            Log.Error("[Coop] play listen skipped (no numberId)");
            return;
        }
        StopPlayListener();
        _playListener = CoopStore.Listen(Root / "Play" / OwnId, document =>
        {
            var play = To<CoopPlayDoc>(document);
            var isInSession = !string.IsNullOrEmpty(play?.SessionId) && !string.IsNullOrEmpty(play.PeerId);
            (CurrentSid, PeerId) = isInSession ? (play!.SessionId!, play.PeerId!) : ("", "");
            if (isInSession)
                callback(play!);
        });
    }

    public void StopPlayListener() => Stop(ref _playListener);

    /// <summary>Passes on the session's document on each change, or null once it is gone.</summary>
    public void StartSessionListener(Action<CoopSessionDoc?> callback, string? sid)
    {
        if (string.IsNullOrEmpty(sid))
        {
            Log.Error("[Coop] session listen skipped (no sid/peerId)");
            return;
        }
        Stop(ref _sessionListener);
        CurrentSid = sid;
        _sessionListener = CoopStore.Listen(Root / "Session" / sid, document => callback(To<CoopSessionDoc>(document)));
    }

    public void StopSessionListener()
    {
        StopEventListener();
        Stop(ref _sessionListener);
        (CurrentSid, PeerId) = ("", "");
    }

    /// <summary>Passes on the events sent to this player after the last one seen.</summary>
    public void StartEventListener(Action<CoopEventDoc> callback, string? sid, string? myId, long fromSeq)
    {
        if (string.IsNullOrEmpty(sid) || string.IsNullOrEmpty(myId))
        {
            Log.Error("[Coop] event listen skipped (no sid/myId)");
            return;
        }
        StopEventListener();
        var events = new DocumentQuery(Events(sid))
        {
            StartAfterId = CoopKeys.EventId(myId, fromSeq),
            EndAtId = CoopKeys.EventIdPrefixEnd(myId),
        };
        _eventListener = CoopStore.Listen(events, changes =>
        {
            foreach (var change in changes.Where(change => change.Kind == DocumentChangeKind.Added))
                callback(To<CoopEventDoc>(change.Document)!);
        });
    }

    public void StopEventListener() => Stop(ref _eventListener);

    public void Clear()
    {
        StopPlayListener();
        StopSessionListener();
    }

    /// <summary>Sends an event to the partner; failed writes are retried, but never duplicated.</summary>
    public void SendEvent(string? sid, string? peerId, CoopEventDoc? data)
    {
        if (string.IsNullOrEmpty(data?.Type) || string.IsNullOrEmpty(sid) || string.IsNullOrEmpty(peerId) || OwnId.Length == 0)
        {
            Log.Error($"[Coop] send event skipped type={data?.Type} sid={sid} peerId={peerId}");
            return;
        }
        data.NumberId = OwnId;
        data.Cts = TimeUtils.GetCurrentTime();
        _ = Send(Events(sid) / CoopKeys.EventId(peerId, data.Seq), new Dictionary<string, object?>
        {
            ["seq"] = data.Seq,
            ["numberId"] = peerId,
            ["type"] = data.Type,
            ["p"] = data.P ?? [],
            ["cts"] = data.Cts,
            ["sts"] = FieldValue.ServerTime,
            ["expiresAt"] = FieldValue.ServerTime,
        });
    }

    private static async Task Send(DataPath document, Dictionary<string, object?> fields)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                // The first try may have arrived and only its response been lost.
                if (tries == 1 || await CoopStore.Get(document) is null)
                    await CoopStore.Set(document, fields);
                return;
            }
            catch (BackendException exception) when (tries < MaxTries)
            {
                Log.Error($"[Coop] send event {document.Name} failed, tries again: {exception.Message}");
            }
            catch (BackendException exception)
            {
                Log.Error($"[Coop] send event {document.Name} failed (gave up after {tries}) {exception.Message}");
                return;
            }
            await Pause(tries);
        }
    }

    private static DataPath Events(string sid) => Root / "Session" / sid / "Events";

    private static T? To<T>(Document? document) where T : class => DataConvertManager.DictionaryToObject<T>(document?.Fields);

    private static void Stop(ref IDisposable? listener)
    {
        listener?.Dispose();
        listener = null;
    }
}
