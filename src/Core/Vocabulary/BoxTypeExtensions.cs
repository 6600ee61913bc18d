namespace Quorvane.Core;

public static class BoxTypeExtensions
{
    public static string GetImageName(this BoxType box) => box switch
    {
        BoxType.Common => "chest_silver",
        BoxType.Hero => "chest_gold",
        _ => "chest_premium",
    };
}
