using System.Globalization;

namespace Quorvane.LocalBackend;

/// <summary>Issues the number that identifies a character, and knows its owner.</summary>
internal static class Characters
{
    private const long FirstNumber = 100_000_001;

    private static readonly DataPath Owners = "Characters";
    private static readonly DataPath Numbers = "CharacterNumbers";
    private static readonly DataPath Newest = (DataPath)"Settings" / "NewestCharacter";

    /// <summary>The number of an account's character; the same on every call.</summary>
    public static long NumberOf(Transaction transaction, string uid, long userIndex)
    {
        var path = PathOf(uid, userIndex);
        if (transaction.Read(path) is long existing)
            return existing;
        var number = transaction.Read(Newest) is long newest ? newest + 1 : FirstNumber;
        transaction.Write(Newest, number);
        transaction.Write(path, number);
        transaction.Write(Owners / Text(number), uid);
        return number;
    }

    public static long? Find(Transaction transaction, string uid, long userIndex) => transaction.Read(PathOf(uid, userIndex)) as long?;

    public static List<string> All(Transaction transaction) => [.. transaction.ReadBelow(Owners).Select(static entry => entry.RelativePath)];

    public static bool Exists(Transaction transaction, string number) =>
        DataPath.IsName(number) && transaction.Text(Owners / number) is not null;

    public static bool IsOwner(Transaction transaction, string uid, string number) =>
        DataPath.IsName(number) && transaction.Read(Owners / number) as string == uid;

    public static void Forget(Transaction transaction, string uid, long userIndex, long number)
    {
        transaction.Write(PathOf(uid, userIndex), null);
        transaction.Write(Owners / Text(number), null);
    }

    /// <summary>Repairs damaged lists. Otherwise, a character could be locked out, or his number given to another.</summary>
    public static void Mend(Transaction transaction)
    {
        foreach (var (relativePath, number) in transaction.ReadBelow(Numbers))
        {
            if (transaction.Text(Owners / number) is null)
                transaction.Write(Owners / number, relativePath.Split('/')[0]);
        }
        var newest = All(transaction).Select(static number => long.TryParse(number, out var issued) ? issued : 0).DefaultIfEmpty().Max();
        if (newest > (transaction.Read(Newest) as long? ?? 0))
            transaction.Write(Newest, newest);
    }

    public static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static DataPath PathOf(string uid, long userIndex) => Numbers / uid / Text(userIndex);
}
