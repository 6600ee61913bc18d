namespace Quorvane.Startup;

/// <summary>Gives the character a name that nobody else has.</summary>
public sealed class PopupNickname(SettingManager settings) : Popup
{
    private TextField _input = null!;

    private bool HasTyped => _input.Value.Length > 0;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_nickname,
        (_input = TextField("inputField", static _ => { }, static () => Lang.K.main_popup_nickname_desc).AutoFocused()).InWell(),
        Paragraph("txtRule", static () => Lang.K.main_name_invalid_language).Mid().Wide(700),
        Paragraph("txtWarning", static () => Lang.K.main_popup_nickname_warn).Mid().Colored(Palette.Muted).Wide(700).ShownWhile(() => settings.IsFirstChange),
        Button("btnChange", () => _ = ChangeName(), Price("txtPrice", static () => CurrencyType.Gem, () => settings.NamePrice)
            .ShownWhile(() => !settings.IsFirstChange), Label(static () => Lang.K.main_confirm).Styled(TextStyles.Button))
            .PrimaryWhile(() => HasTyped, ButtonKind.NotYet).Guarded().Wide(460),
        CloseButton(Close).PrimaryWhile(() => !HasTyped));

    protected override void OnOpening() => _input.SetQuietly("");

    private async Task ChangeName()
    {
        var name = _input.PlainValue;
        if (StringFilter.IsValidNickname(name) is { IsValid: false, Message: var reason })
        {
            UIManager.Instance.PopToastMessage(reason);
            return;
        }
        if (settings.HasName(name))
        {
            Close();
            return;
        }
        if (!new Purse(CurrencyType.Gem).CheckWithNotice(settings.NamePrice))
            return;
        var isChanged = await UIManager.Instance.Load(() => settings.ChangeNickname(name));
        UIManager.Instance.PopToastMessage(isChanged switch
        {
            true => Lang.K.main_popup_name_change_success,
            false => Lang.K.main_popup_name_change_fail,
            null => Lang.K.main_landing_networkdis_title,
        });
        if (isChanged is true)
            Close();
    }
}
