using System.Security.Cryptography;
using System.Text.Json;

namespace Quorvane.LocalBackend;

internal static class AccountFunctions
{
    private static readonly DataPath Users = (DataPath)"Live" / "Users";
    private static readonly DataPath Group = (DataPath)"Live" / "Server" / "Group";
    private static readonly DataPath[] Boards = ["Ranking", "Arena", "RotationEvents"];

    public static ResData GetNumberId(Request request)
    {
        var index = request.Whole("index");
        return index < 0
            ? request.Refuse(ResCode.MissingData, "The index of the character is missing.")
            : request.Done(Characters.NumberOf(request.Transaction, request.Uid, index));
    }

    /// <summary>Gives a guest who still holds the enciphered token a way back into the account.</summary>
    public static ResData GetCustomToken(Request request)
    {
        var uid = request.Text("uid");
        if (AccountBook.Find(request.Transaction, uid) is not { } user)
            return request.Refuse(ResCode.NotFound, "There is no such account.");
        return user.IsAnonymous && Names(request.Cipher, request.Text("idToken"), uid)
            ? request.Done(AccountBook.IssueToken(request.Transaction, uid))
            : request.Refuse(ResCode.Unauthorized, "The token does not belong to the account.");
    }

    /// <summary>Removes one character with its save, mail, summary, snapshot, friends and places on the boards.</summary>
    public static ResData DeleteCharacter(Request request)
    {
        var (transaction, index) = (request.Transaction, request.Whole("userIndex"));
        if (index < 0)
            return request.Refuse(ResCode.MissingData, "The index of the character is missing.");
        var key = $"u{index}";
        SaveFunctions.Forget(transaction, request.Uid, key);
        transaction.Clear(Users / request.Uid / key);
        if (Characters.Find(transaction, request.Uid, index) is not { } number)
            return request.Done();

        var name = Characters.Text(number);
        transaction.Clear(Group / "UserSimple" / name);
        transaction.Clear(Group / "UserPvPData" / name);
        foreach (var instance in Boards)
            LeaveBoards(transaction, instance, $"/P{name}/");
        FriendBook.Forget(transaction, name);
        Characters.Forget(transaction, request.Uid, index, number);
        return request.Done();
    }

    private static void LeaveBoards(Transaction transaction, DataPath instance, string entry)
    {
        foreach (var (below, _) in transaction.Below(instance))
        {
            if (below.Contains(entry, StringComparison.Ordinal))
                transaction.Write(below.Split('/').Aggregate(instance, (place, name) => place / name), null);
        }
    }

    private static bool Names(DocumentCipher cipher, string token, string uid)
    {
        try
        {
            using var parts = JsonDocument.Parse(token);
            var data = parts.RootElement.GetProperty("data").GetString() ?? "";
            return cipher.Decrypt(data, parts.RootElement.GetProperty("time").GetInt64()) == uid;
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException or JsonException
            or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            return false;
        }
    }
}
