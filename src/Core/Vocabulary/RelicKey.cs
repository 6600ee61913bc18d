namespace Quorvane.Core;

public enum RelicKey
{
    None = -1,
    Excaliver = 0,
    EternalIce = 1,
    WindOfRenewal = 2,
    Crown = 3,
    Hourglass = 4,
    BatteringRam = 5,
}
