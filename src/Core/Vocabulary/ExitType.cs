namespace Quorvane.Core;

/// <summary>Why the game goes to the landing scene.</summary>
public enum ExitType
{
    None = 0,
    ServerOff = 1,
    DuplicatedDevice = 2,
    Logout = 3,
    NetworkDisconnect = 4,
    Ban = 5,
    Checking = 6,
    VersionUpdate = 7,
    ChangeAccount = 8,
    DataLoadError = 9,
    NewVersionAccessed = 10,
    SaveVersionNewerThanApp = 11,
    ServerChange = 12,
    TimeOut = 13,
    LoginFail = 14,
    FailMakeSubUser = 15,
}
