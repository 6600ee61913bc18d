namespace Quorvane.Backend;

public enum UserStateType
{
    Play = 0,
    Checking = 1,
    Ban = 2,
    DeleteAccount = 3,
    LoadFail = 11,

    /// <summary>May play while the servers are closed.</summary>
    White = 99,
}

public enum LoginType
{
    Guest = 0,
    Google = 1,
    Apple = 2,
    Email = 4,
}
