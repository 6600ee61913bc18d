using Quorvane.Backend.Coop;

namespace Quorvane.Backend;

/// <summary>What the backend's listeners last reported, and the stream of reasons to leave the game.</summary>
public static class SubscribeData
{
    public static ReactiveProperty<ServerInfo?> ServerInfo => State.ServerInfo;
    public static ReactiveProperty<bool> ServerOff => State.ServerOff;

    /// <summary>Null while unknown.</summary>
    public static ReactiveProperty<bool?> PvpCanBattle => State.PvpCanBattle;

    public static ReactiveProperty<UserInfo?> UserInfo => State.UserInfo;
    public static ReactiveProperty<Dictionary<string, EventType>?> EventMap => State.EventMap;
    public static ReactiveProperty<Dictionary<string, EventPartType>?> EventPartMap => State.EventPartMap;

    /// <summary>Content is switched off if its name maps to false.</summary>
    public static ReactiveProperty<Dictionary<string, bool>?> ContentsLocks => State.ContentsLocks;

    public static ReactiveProperty<FriendFlag?> FriendFlag => State.FriendFlag;
    public static ReactiveProperty<CoopInviteDoc?> Invite => State.Invite;

    /// <summary>True for a board while its week is being settled.</summary>
    public static ReactiveProperty<Dictionary<string, bool>?> RankingLocks => State.RankingLocks;

    public static Subject<ExitType> ExitApp => State.ExitApp;

    private static LiveState State => Session.State<LiveState>();

    /// <summary>Clears the values; subscriptions stay.</summary>
    public static void Reset()
    {
        ServerInfo.Value = null;
        ServerOff.Value = false;
        PvpCanBattle.Value = false;
        UserInfo.Value = null;
        EventMap.Value = null;
        EventPartMap.Value = null;
        ContentsLocks.Value = null;
        FriendFlag.Value = null;
        Invite.Value = null;
        RankingLocks.Value = null;
    }

    private sealed class LiveState
    {
        public ReactiveProperty<ServerInfo?> ServerInfo { get; } = new();
        public ReactiveProperty<bool> ServerOff { get; } = new();
        public ReactiveProperty<bool?> PvpCanBattle { get; } = new(false);
        public ReactiveProperty<UserInfo?> UserInfo { get; } = new();
        public ReactiveProperty<Dictionary<string, EventType>?> EventMap { get; } = new();
        public ReactiveProperty<Dictionary<string, EventPartType>?> EventPartMap { get; } = new();
        public ReactiveProperty<Dictionary<string, bool>?> ContentsLocks { get; } = new();
        public ReactiveProperty<FriendFlag?> FriendFlag { get; } = new();
        public ReactiveProperty<CoopInviteDoc?> Invite { get; } = new();
        public ReactiveProperty<Dictionary<string, bool>?> RankingLocks { get; } = new();
        public Subject<ExitType> ExitApp { get; } = new();
    }
}
