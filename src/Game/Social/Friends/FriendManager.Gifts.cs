namespace Quorvane.Social;

// Energy for each friend once a day, and gifts from friends. A gift expires at the end of the day it was sent.
public sealed partial class FriendManager
{
    /// <summary>Counts senders: all gifts of one are claimed together.</summary>
    public const int DailyGiftReceiveLimit = 10;

    public const int GiftEnergyAmount = 2;

    private bool _isSendingGift;

    private Dictionary<string, Dictionary<GiftType, GiftEntry>> Gifts => _friendData.Value?.Gifts ?? [];

    public bool HasSentToday(string id, long day) => _friendSaveData.SentGiftDays.GetValueOrDefault(id) == day;

    public bool HasGiftsToSend() => CurrentDay > 0 && Friends.Keys.Any(id => !HasSentToday(id, CurrentDay));

    public bool HasGiftsToReceive() => RemainingReceiveCount(CurrentDay) > 0 && GetClaimableSenders(Gifts, CurrentDay).Exists(IsFriend);

    public int ReceivedCountToday(long day) => _friendSaveData.ReceivedCountDay == day ? _friendSaveData.ReceivedCount : 0;

    public int RemainingReceiveCount(long day) => Math.Max(0, DailyGiftReceiveLimit - ReceivedCountToday(day));

    public List<string> GetClaimableSenders(IReadOnlyDictionary<string, Dictionary<GiftType, GiftEntry>> gifts, long day) =>
        [.. gifts.Where(sender => sender.Value?.Any(gift => IsClaimable(sender.Key, gift.Key, gift.Value, day)) is true).Select(static sender => sender.Key)];

    public bool CanReceive(string id) => RemainingReceiveCount(CurrentDay) > 0
        && Gifts.GetValueOrDefault(id)?.Any(gift => IsClaimable(id, gift.Key, gift.Value, CurrentDay)) is true;

    public Dictionary<GiftType, long> ClaimAllGifts() => ClaimGifts(Gifts);

    public Dictionary<GiftType, long> ClaimGifts(string sender) =>
        Gifts.TryGetValue(sender, out var gifts) ? ClaimGifts(new Dictionary<string, Dictionary<GiftType, GiftEntry>> { [sender] = gifts }) : [];

    /// <summary>Claims gifts from as many senders as the day allows; returns the totals.</summary>
    public Dictionary<GiftType, long> ClaimGifts(IReadOnlyDictionary<string, Dictionary<GiftType, GiftEntry>> gifts)
    {
        var totals = new Dictionary<GiftType, long>();
        var senders = GetClaimableSenders(gifts, CurrentDay).Take(RemainingReceiveCount(CurrentDay)).ToList();
        if (senders.Count == 0)
            return totals;
        foreach (var sender in senders)
        {
            foreach (var (type, gift) in gifts[sender].Where(gift => IsClaimable(sender, gift.Key, gift.Value, CurrentDay)))
            {
                _friendSaveData.ReceivedGiftDays[ClaimKey(sender, type)] = CurrentDay;
                totals[type] = totals.GetValueOrDefault(type) + gift.Count;
            }
        }
        ResetOldCount(CurrentDay);
        _friendSaveData.ReceivedCount += senders.Count;
        CheckBadge();
        foreach (var (type, total) in totals)
            _items.Add(ToCurrencyType(type)!.Value, total, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.FriendGiftReceived, isNotice: false);
        return totals;
    }

    /// <summary>Sends energy to those who haven't had any today; null while another send is running.</summary>
    public async Task<FriendResult<FriendBatchResult>?> SendGiftsAsync(IEnumerable<string> ids)
    {
        if (Client is not { } client || CurrentDay <= 0)
            return Offline<FriendBatchResult>();
        if (_isSendingGift)
            return null;
        var sendable = ids.Where(id => !HasSentToday(id, CurrentDay)).ToList();
        if (sendable.Count == 0)
            return new(ResCode.Error, FriendError.NoFriendToSend, "noFriendToSend", null);
        _isSendingGift = true;
        // The next day may begin before the answer comes.
        var day = CurrentDay;
        try
        {
            var result = await client.GiftSend(GiftType.Energy, new GiftEntry { Count = GiftEnergyAmount, Day = day }, sendable);
            if (result.IsSuccess)
                MarkGiftsSent(sendable, day);
            return result;
        }
        finally
        {
            _isSendingGift = false;
        }
    }

    public static CurrencyType? ToCurrencyType(GiftType type) => type switch
    {
        GiftType.Gem => CurrencyType.Gem,
        GiftType.Energy => CurrencyType.Energy,
        _ => null,
    };

    private void MarkGiftsSent(List<string> ids, long day)
    {
        RemoveOtherDays(_friendSaveData.SentGiftDays, day);
        foreach (var id in ids)
            _friendSaveData.SentGiftDays[id] = day;
    }

    private bool IsClaimable(string sender, GiftType type, GiftEntry? gift, long day) => gift is { Count: > 0, Day: > 0 } && gift.Day == day
        && ToCurrencyType(type) is not null && _friendSaveData.ReceivedGiftDays.GetValueOrDefault(ClaimKey(sender, type)) < day;

    private void ResetOldCount(long day)
    {
        if (_friendSaveData.ReceivedCountDay != day)
            (_friendSaveData.ReceivedCountDay, _friendSaveData.ReceivedCount) = (day, 0);
    }

    private static string ClaimKey(string sender, GiftType type) => $"{sender}:{type}";
}
