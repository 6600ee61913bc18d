using System.Security.Cryptography;

namespace Quorvane.LocalBackend;

/// <summary>Stores passwords as salted hashes, slow to guess.</summary>
internal static class Passwords
{
    private const int Iterations = 210_000;
    private const int SaltLength = 16;
    private const int HashLength = 32;

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    public static bool Matches(string password, string stored)
    {
        var bytes = Convert.FromBase64String(stored);
        return CryptographicOperations.FixedTimeEquals(Derive(password, bytes[..SaltLength]), bytes.AsSpan(SaltLength));
    }

    private static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA512, HashLength);
}
