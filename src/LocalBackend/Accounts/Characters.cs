using System.Globalization;

namespace Quorvane.LocalBackend;

/// <summary>Issues the number id that identifies a character, and knows its owner.</summary>
internal static class Characters
{
    private const long FirstId = 100_000_001;

    private static readonly DataPath Owners = "Characters";
    private static readonly DataPath Ids = "CharacterNumbers";
    private static readonly DataPath Newest = (DataPath)"Settings" / "NewestCharacter";

    /// <summary>The number id of an account's character; the same on every call.</summary>
    public static long GetOrCreateId(Transaction transaction, string uid, long userIndex)
    {
        var path = PathOf(uid, userIndex);
        if (transaction.Read(path) is long existing)
            return existing;
        var numberId = transaction.Read(Newest) is long newest ? newest + 1 : FirstId;
        transaction.Write(Newest, numberId);
        transaction.Write(path, numberId);
        transaction.Write(Owners / ToText(numberId), uid);
        return numberId;
    }

    public static long? FindId(Transaction transaction, string uid, long userIndex) => transaction.Read(PathOf(uid, userIndex)) as long?;

    public static List<string> All(Transaction transaction) => [.. transaction.ReadBelow(Owners).Select(static entry => entry.RelativePath)];

    public static bool Exists(Transaction transaction, string numberId) =>
        DataPath.IsValidName(numberId) && transaction.ReadText(Owners / numberId) is not null;

    public static bool IsOwner(Transaction transaction, string uid, string numberId) =>
        DataPath.IsValidName(numberId) && transaction.Read(Owners / numberId) as string == uid;

    public static void Remove(Transaction transaction, string uid, long userIndex, long numberId)
    {
        transaction.Write(PathOf(uid, userIndex), null);
        transaction.Write(Owners / ToText(numberId), null);
    }

    /// <summary>Repairs damaged lists. Otherwise, a character could be locked out, or his number id given to another.</summary>
    public static void Repair(Transaction transaction)
    {
        foreach (var (relativePath, numberId) in transaction.ReadBelow(Ids))
        {
            if (transaction.ReadText(Owners / numberId) is null)
                transaction.Write(Owners / numberId, relativePath.Split('/')[0]);
        }
        var newest = All(transaction).Select(static numberId => long.TryParse(numberId, out var issued) ? issued : 0).DefaultIfEmpty().Max();
        if (newest > (transaction.Read(Newest) as long? ?? 0))
            transaction.Write(Newest, newest);
    }

    public static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static DataPath PathOf(string uid, long userIndex) => Ids / uid / ToText(userIndex);
}
