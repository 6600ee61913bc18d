namespace Quorvane.Core;

public enum LanguageCode
{
    Kr = 0,
    En = 1,
    Zhs = 2,
    Zht = 3,
    Ja = 4,
    De = 5,
    Fr = 6,
    Es = 7,
    Pt = 8,
    Vi = 9,
}
