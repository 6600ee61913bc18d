namespace Quorvane.Startup;

/// <summary>Takes a coupon's code; a notice says what became of it.</summary>
public sealed class PopupCoupon(CouponManager coupons) : Popup
{
    private TextField _input = null!;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_txt_coupon,
        (_input = TextField("inputField", static _ => { }, static () => Lang.K.main_popup_settings_txt_coupontitle).AutoFocused()).InWell(),
        Button("btnSubmit", () => _ = Submit(), static () => Lang.K.main_confirm).Primary().Guarded().Wide(460),
        CloseButton(Close));

    protected override void Opening() => _input.SetQuietly("");

    private async Task Submit()
    {
        if (_input.Value.Length == 0)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_coupon_use_fail_notexist);
            return;
        }
        // Whoever has mistyped the code, or wasn't answered, needn't type all of it again.
        if (await UIManager.Instance.Load(() => coupons.UseCoupon(_input.Value)) is CouponState.Valid)
            Close();
    }
}
