namespace Quorvane.Tests.Social;

/// <summary>Knights as friends.</summary>
internal static class SampleFriends
{
    public static FriendGetData Create(long day) => new()
    {
        Friends = Of(1, 7),
        RequestsIn = Of(20, 2),
        Gifts = new[] { 1, 3 }.ToDictionary(static knight => $"{-knight}",
            _ => new Dictionary<GiftType, GiftEntry> { [GiftType.Energy] = new() { Count = 2, Day = day } }),
    };

    public static Dictionary<string, FriendEntry> Of(int first, int count) => Enumerable.Range(first, count).ToDictionary(
        static knight => $"{-knight}",
        static knight => new FriendEntry
        {
            Time = TimeUtils.GetCurrentTime(),
            Profile = new FriendProfile { Name = Knights.NameOf(-knight), Time = TimeUtils.GetCurrentTime() - knight * knight * 1_300_000L },
        });
}
