namespace Quorvane.Startup;

/// <summary>One way to sign in. An ordinary failure is an answer, whose reason is logged.</summary>
public interface IAuth
{
    Task<AuthUser?> Login();

    /// <summary>Forgets what this way keeps in memory.</summary>
    void Logout();
}
