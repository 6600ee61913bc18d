namespace Quorvane.Backend;

public enum FunctionType
{
    GetUser = 0,
    SetUser = 1,
    NumberId = 2,
    DeleteUser = 3,
    CustomToken = 4,
    SetName = 5,
    RestorePurchase = 6,
    Honor = 7,
    Friend = 8,
    Coop = 9,
}
