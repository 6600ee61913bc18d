namespace Quorvane.Startup;

/// <summary>A way to sign in. Ordinary failures return null and are logged.</summary>
public interface IAuth
{
    Task<AuthUser?> Login();

    /// <summary>Clears what it keeps in memory.</summary>
    void Logout();
}
