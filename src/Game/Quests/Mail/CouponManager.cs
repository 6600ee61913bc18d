namespace Quorvane.Quests;

/// <summary>Redeems codes that the player enters. Rewards come by mail.</summary>
public sealed class CouponManager(NetworkManager networkManager) : IManager
{
    public async Task<CouponState> UseCoupon(string code)
    {
        var coupon = await networkManager.DocumentManager.GetCoupon(code);
        Notices.Current?.Toast(TextOf(coupon.State));
        return coupon.State;
    }

    private static string TextOf(CouponState state) => state switch
    {
        CouponState.NotExist => Lang.K.main_coupon_use_fail_notexist,
        CouponState.Expired => Lang.K.main_coupon_use_fail_expired,
        CouponState.SoldOut => Lang.K.main_coupon_use_fail_soldout,
        CouponState.Used => Lang.K.main_coupon_use_fail_used,
        CouponState.Valid => Lang.K.main_coupon_use_success,
        _ => Lang.K.main_coupon_use_fail,
    };
}
