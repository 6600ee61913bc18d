namespace Quorvane.Startup;

/// <summary>The fields for an e-mail address and its password.</summary>
internal sealed class CredentialFields
{
    /// <summary>Must be set before InWell, which adds the eye only to password fields.</summary>
    public CredentialFields() => Password.IsPassword = true;

    public TextField Email { get; } = TextField("ID_inputField", static _ => { }, static () => Lang.K.main_landing_email).AutoFocused();

    public TextField Password { get; } = TextField("Password_inputField", static _ => { }, static () => Lang.K.main_landing_password);

    public bool IsComplete => Email.Value.Length > 0 && Password.Value.Length > 0;

    /// <summary>Clears it, since a hidden typo can't be corrected.</summary>
    public void ClearPassword()
    {
        Password.SetQuietly("");
        Password.IsPassword = true;
    }
}
