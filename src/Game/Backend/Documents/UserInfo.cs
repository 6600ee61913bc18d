namespace Quorvane.Backend;

/// <summary>The account, with one entry for each of its characters.</summary>
public sealed class UserInfo
{
    public const int MaxSignInCount = 3;

    public string? uid { get; set; }
    public bool paid { get; set; }
    public string? email { get; set; }

    /// <summary>When deletion was asked for; 0 otherwise.</summary>
    public long deleteTime { get; set; }

    public UserStateType userState { get; set; }

    /// <summary>The last device signed in; the account plays on one device at a time.</summary>
    public string? deviceId { get; set; }

    public int currentUserIndex { get; set; }
    public LoginType loginType { get; set; }
    public bool isAdmin { get; set; }
    public long loginTime { get; set; }
    public Dictionary<int, SubUserInfo> subUsers { get; set; } = [];

    /// <summary>The current character.</summary>
    public SubUserInfo? FindCurrent() => subUsers.GetValueOrDefault(currentUserIndex);
}

/// <summary>One character on one server.</summary>
public sealed class SubUserInfo
{
    public string? nickname { get; set; }

    /// <summary>0 if unknown.</summary>
    public long created { get; set; }

    public long loginTime { get; set; }
    public int serverIndex { get; set; }
    public int userIndex { get; set; }
    public long numberId { get; set; }

    public string GetUserKey() => KeyOf(userIndex);

    public static string KeyOf(int userIndex) => $"u{userIndex}";
}

/// <summary>The account's fields that are written one by one.</summary>
public enum UserInfoKey
{
    uid = 0,
    paid = 1,
    email = 2,
    deleteTime = 3,
    userState = 4,
    deviceId = 5,
    currentUserIndex = 6,
    loginTime = 7,
    loginType = 8,
    isAdmin = 9,
}
