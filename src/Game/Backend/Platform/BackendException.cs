namespace Quorvane.Backend;

/// <summary>A call that the backend refused or could not carry out.</summary>
public sealed class BackendException(BackendFailure failure, string message, Exception? cause = null) : Exception(message, cause)
{
    public BackendFailure Failure => failure;
}

public enum BackendFailure
{
    /// <summary>The backend is closed or its store can't be used now.</summary>
    Unavailable,

    /// <summary>Nobody is signed in, or the signed-in player has no right to this.</summary>
    Denied,

    /// <summary>The target of a change does not exist.</summary>
    NotFound,

    /// <summary>A path, field name, value or credential is invalid.</summary>
    Invalid,
}
