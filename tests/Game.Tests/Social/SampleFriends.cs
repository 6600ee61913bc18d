namespace Quorvane.Tests.Social;

/// <summary>Knights as friends.</summary>
internal static class SampleFriends
{
    public static FriendGetData Create(long day) => new()
    {
        friends = Of(1, 7),
        requestsIn = Of(20, 2),
        gifts = new[] { 1, 3 }.ToDictionary(static knight => $"{-knight}", _ => new Dictionary<GiftType, GiftEntry> { [GiftType.Energy] = new() { count = 2, day = day } }),
    };

    public static Dictionary<string, FriendEntry> Of(int first, int count) => Enumerable.Range(first, count).ToDictionary(
        static knight => $"{-knight}",
        static knight => new FriendEntry
        {
            time = TimeUtils.GetCurrentTime(),
            profile = new FriendProfile { name = Knights.NameOf(-knight), time = TimeUtils.GetCurrentTime() - knight * knight * 1_300_000L },
        });
}
