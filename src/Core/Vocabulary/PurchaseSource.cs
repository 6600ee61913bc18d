namespace Quorvane.Core;

public enum PurchaseSource
{
    None = 0,
    Purchase = 1,
    Restored = 2,
    PendingRestored = 3,
}
