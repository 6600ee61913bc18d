namespace Quorvane.Startup;

/// <summary>The fields for an e-mail address and its password.</summary>
internal sealed class Credentials
{
    /// <summary>Hidden before it is put into its well, for only such a field gets an eye there.</summary>
    public Credentials() => Password.IsPassword = true;

    public TextField Email { get; } = TextField("ID_inputField", static _ => { }, static () => Lang.K.main_landing_email).AutoFocused();

    public TextField Password { get; } = TextField("Password_inputField", static _ => { }, static () => Lang.K.main_landing_password);

    public bool IsComplete => Email.Value.Length > 0 && Password.Value.Length > 0;

    /// <summary>Nobody can read what he has typed, so it is typed anew.</summary>
    public void ForgetPassword()
    {
        Password.SetQuietly("");
        Password.IsPassword = true;
    }
}
