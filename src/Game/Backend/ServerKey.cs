namespace Quorvane.Backend;

/// <summary>The name of a server in paths and function arguments.</summary>
public static class ServerKey
{
    /// <summary>For administrators' entries, so that they don't take places on the players' boards.</summary>
    public const string Administrators = "s000003";

    public static string Of(int serverIndex) => $"s{serverIndex:D6}";
}
