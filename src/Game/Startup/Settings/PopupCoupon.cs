namespace Quorvane.Startup;

/// <summary>Redeems a coupon code; a notice reports the result.</summary>
public sealed class PopupCoupon(CouponManager coupons) : Popup
{
    private TextField _input = null!;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_txt_coupon,
        (_input = TextField("inputField", static _ => { }, static () => Lang.K.main_popup_settings_txt_coupontitle).AutoFocused()).InWell(),
        Button("btnSubmit", () => _ = Submit(), static () => Lang.K.main_confirm).Primary().Guarded().Wide(460),
        CloseButton(Close));

    protected override void OnOpening() => _input.SetQuietly("");

    private async Task Submit()
    {
        if (_input.Value.Length == 0)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_coupon_use_fail_notexist);
            return;
        }
        // Stays open after a typo or a failed request, so the code needn't be retyped.
        if (await UIManager.Instance.Load(() => coupons.UseCoupon(_input.PlainValue)) is CouponState.Valid)
            Close();
    }
}
