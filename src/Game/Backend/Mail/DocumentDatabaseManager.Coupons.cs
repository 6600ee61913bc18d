namespace Quorvane.Backend;

// Coupon codes: each character may use a code once, while there are uses left.
public sealed partial class DocumentDatabaseManager
{
    private static DataPath Coupons => Group / "Reward" / "Coupon" / "Publish";

    private DataPath CouponUsage => (DataPath)"Users" / Uid / _userKey / "Coupon";

    /// <summary>Redeems a code. Its use and the reward mail are stored together or not at all.</summary>
    public async Task<Coupon> GetCoupon(string couponName)
    {
        var code = couponName.Trim().ToUpperInvariant();
        return code.Length > 0 && code.All(IsCodeLetter)
            ? await Live.Transact(transaction => UseCoupon(transaction, code))
            : new Coupon();
    }

    /// <summary>Codes become document and field names, where other characters are special.</summary>
    private static bool IsCodeLetter(char letter) => char.IsLetterOrDigit(letter) || letter is '_' or '-' or ' ';

    private async Task<Coupon> UseCoupon(IDocumentTransaction transaction, string code)
    {
        var usage = await transaction.Get(CouponUsage);
        if (usage?.Fields.ContainsKey(code) ?? false)
            return new Coupon { State = CouponState.Used };
        if (await transaction.Get(Coupons / code) is not { } document)
            return new Coupon();
        var container = To<CouponContainer>(document.Fields)!;
        if (DecryptData<Coupon>(container) is not { } coupon)
            throw new BackendException(BackendFailure.Invalid, "The coupon can't be read.");
        var now = TimeUtils.GetCurrentTime();
        coupon.Remain = document.Fields.ContainsKey(nameof(CouponContainer.Remain)) ? container.Remain : coupon.Remain;
        coupon.State = StateOf(coupon, now);
        if (coupon.State != CouponState.Valid)
            return new Coupon { State = coupon.State };
        coupon.Lan = GetMultilingual(document);
        transaction.Merge(CouponUsage, new Dictionary<string, object?> { [code] = now });
        transaction.Merge(Coupons / code, new Dictionary<string, object?> { [nameof(CouponContainer.Remain)] = coupon.Remain - 1 });
        var mail = coupon.ToMail(code, GetNewMailTime());
        transaction.Set(Mailbox / mail.MailId!, EncryptMail(mail));
        return coupon;
    }

    private CouponState StateOf(Coupon coupon, long now) => coupon switch
    {
        _ when coupon.End < now => CouponState.Expired,
        { Remain: < 1 } => CouponState.SoldOut,
        { Server: >= 1 } when coupon.Server != _serverIndex => CouponState.NotExist,
        _ => CouponState.Valid,
    };
}
