using System.Security.Cryptography;
using System.Text.Json;

namespace Quorvane.LocalBackend;

internal static class AccountFunctions
{
    private static readonly DataPath Users = (DataPath)"Live" / "Users";
    private static readonly DataPath Group = (DataPath)"Live" / "Server" / "Group";
    private static readonly DataPath Names = (DataPath)"Live" / "Server" / "Record" / "ID";

    public static ResData GetNumberId(Request request)
    {
        var index = request.GetInteger("index");
        return index < 0
            ? request.Refuse(ResCode.MissingData, "The index of the character is missing.")
            : request.Done(Characters.GetOrCreateId(request.Transaction, request.Uid, index));
    }

    /// <summary>Lets a guest who still has the encrypted token back into the account.</summary>
    public static ResData GetCustomToken(Request request)
    {
        var (transaction, uid) = (request.Transaction, request.GetText("uid"));
        var isOwner = IsTokenOf(request.Cipher, request.GetText("idToken"), uid);
        // Damage can destroy the account but leave its progress, newer than any backup.
        if (isOwner && AccountStore.Find(transaction, uid) is null && SaveFunctions.HasSaves(transaction, uid))
            AccountStore.RecoverAccount(transaction, uid);
        if (AccountStore.Find(transaction, uid) is not { } user)
            return request.Refuse(ResCode.NotFound, "There is no such account.");
        return user.IsAnonymous && isOwner
            ? request.Done(AccountStore.IssueToken(request.Transaction, uid))
            : request.Refuse(ResCode.Unauthorized, "The token does not belong to the account.");
    }

    /// <summary>Sets a character's nickname, which must be unique ignoring case, and updates it wherever others see him.</summary>
    public static ResData SetName(Request request)
    {
        var (transaction, index, name) = (request.Transaction, request.GetInteger("userIndex"), request.GetText("name"));
        if (!DataPath.IsValidName(name) || Characters.FindId(transaction, request.Uid, index) is not { } numberId
            || transaction.ReadMap(Users / request.Uid) is not { } account)
            return request.Refuse(ResCode.MissingData, "The name is invalid, or the character doesn't exist.");
        var path = Names / name.ToLowerInvariant();
        if (transaction.ReadMap(path) is { } holder && (!Equals(holder["uid"], request.Uid) || !Equals(holder["userIndex"], index)))
            return request.Refuse(ResCode.Error, "The name is taken.");
        transaction.Write(path, new Map { ["uid"] = request.Uid, ["time"] = transaction.Now, ["userIndex"] = index });
        if ((account.GetValueOrDefault("subUsers") as Map)?.GetValueOrDefault(Characters.ToText(index)) is Map character)
            character["nickname"] = name;
        transaction.Write(Users / request.Uid, account);
        foreach (var document in new[] { Group / "UserSimple" / Characters.ToText(numberId), Group / "UserPvPData" / Characters.ToText(numberId) })
        {
            if (transaction.ReadMap(document) is not { } summary || !summary.ContainsKey("name"))
                continue;
            summary["name"] = name;
            transaction.Write(document, summary);
        }
        PublicEntries.Rename(transaction, Characters.ToText(numberId), name);
        return request.Done();
    }

    /// <summary>Removes the account with everything that others see of its characters.</summary>
    public static ResData Delete(Request request)
    {
        var transaction = request.Transaction;
        for (var index = 0; index < UserInfo.MaxSignInCount; index++)
            Delete(transaction, request.Uid, index);
        foreach (var (name, _) in transaction.ReadBelow(Names)
            .Where(record => Equals((Values.Parse(record.Text) as Map)?.GetValueOrDefault("uid"), request.Uid)))
            transaction.Clear(Names / name);
        transaction.Clear(Users / request.Uid);
        transaction.Clear((DataPath)"BackupRecords" / "BackupMeta" / "live" / request.Uid);
        AccountStore.Remove(transaction, request.Uid);
        return request.Done();
    }

    private static void Delete(Transaction transaction, string uid, int index)
    {
        var key = SubUserInfo.KeyOf(index);
        SaveFunctions.Remove(transaction, uid, key);
        transaction.Clear(Users / uid / key);
        if (Characters.FindId(transaction, uid, index) is not { } numberId)
            return;
        var idText = Characters.ToText(numberId);
        transaction.Clear(Group / "UserSimple" / idText);
        transaction.Clear(Group / "UserPvPData" / idText);
        PublicEntries.Remove(transaction, idText);
        FriendBook.Remove(transaction, idText);
        Characters.Remove(transaction, uid, index, numberId);
    }

    private static bool IsTokenOf(DocumentCipher cipher, string token, string uid)
    {
        try
        {
            using var document = JsonDocument.Parse(token);
            var data = document.RootElement.GetProperty("data").GetString() ?? "";
            return cipher.Decrypt(data, document.RootElement.GetProperty("time").GetInt64()) == uid;
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException or JsonException
            or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            return false;
        }
    }
}
