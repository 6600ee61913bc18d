using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Quorvane.Backend;

/// <summary>
/// Encrypts a document's text to Base64 and decrypts it. Key and IV derive from a time sent along with
/// the ciphertext, and from key material that belongs to the backend and is never part of the program.
/// </summary>
public sealed class DocumentCipher(CipherKey key)
{
    private const int KeyLength = 32;
    private const int KeyOffsetCount = 100;

    public string Encrypt(string text, long time)
    {
        using var aes = Aes.Create();
        aes.Key = KeyAt(time);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), VectorAt(time)));
    }

    /// <summary>Throws a <see cref="FormatException"/> or a <see cref="CryptographicException"/> if the text wasn't encrypted with this time.</summary>
    public string Decrypt(string base64, long time)
    {
        using var aes = Aes.Create();
        aes.Key = KeyAt(time);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(base64), VectorAt(time)));
    }

    public byte[] KeyAt(long time) => Encoding.UTF8.GetBytes(key.Text.Substring((int)(time % KeyOffsetCount), KeyLength));

    public byte[] VectorAt(long time) => Encoding.UTF8.GetBytes((time + key.Addend).ToString("D16", CultureInfo.InvariantCulture));
}

/// <summary>The key material: 296 letters and digits, and a 16-digit number that keeps 16 digits when a time is added.</summary>
public sealed record CipherKey(string Text, long Addend)
{
    private const int TextLength = 296;
    private const string LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    public static CipherKey Create() => new(
        RandomNumberGenerator.GetString(LettersAndDigits, TextLength),
        1_000_000_000_000_000 + BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(4)) * 1_000_000L);

    public override string ToString() => nameof(CipherKey);
}
