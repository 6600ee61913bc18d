namespace Quorvane.Core;

public static class ShopTypeExtension
{
    public static string GetName(this ShopType shop) => Lang.GetStringFromKey($"shop_name_{shop}");

    public static bool IsInMainShop(this ShopType shop) => shop is ShopType.Common or ShopType.Gem;
}
