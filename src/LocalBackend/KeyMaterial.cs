namespace Quorvane.LocalBackend;

/// <summary>The key material of the document cipher, made once for each data folder.</summary>
internal static class KeyMaterial
{
    private static readonly DataPath KeyPath = (DataPath)"Settings" / "Cipher";

    public static CipherKey LoadOrCreate(Transaction transaction)
    {
        var stored = transaction.ReadMap(KeyPath);
        if (stored?.GetValueOrDefault("text") is string text && stored.GetValueOrDefault("addend") is long addend)
            return new CipherKey(text, addend);
        var key = CipherKey.Create();
        transaction.Write(KeyPath, new Map { ["text"] = key.Text, ["addend"] = key.Addend });
        return key;
    }
}
