using System.Text.Json;

namespace Quorvane.LocalBackend;

/// <summary>Copies accounts with an e-mail address next to the backups. If the database is lost, players can still sign in and find their backups.</summary>
internal sealed class LinkedAccounts(string file)
{
    public void CopyOnChange(Store store) => store.Watch(AccountStore.Accounts, transaction =>
    {
        Copy(transaction);
        return null;
    });

    /// <summary>Restores what the database lost, except for damaged entries.</summary>
    public void Restore(Transaction transaction)
    {
        foreach (var (uid, entry) in Read())
        {
            if (DataPath.IsValidName(uid) && entry is Map account
                && account.GetValueOrDefault("email") is string email && account.GetValueOrDefault("password") is string)
                AccountStore.RestoreLinked(transaction, uid, email, account);
        }
    }

    private Map Read()
    {
        try
        {
            if (!File.Exists(file))
                return [];
            Engine.PrivateFile.Restrict(file);
            return Values.Parse(File.ReadAllText(file)) as Map ?? [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Engine.Log.Error($"[Backend] The copy of the accounts can't be read: {exception.Message}");
            return [];
        }
    }

    private void Copy(Transaction transaction)
    {
        var accounts = Values.Serialize(AccountStore.ReadLinked(transaction));
        try
        {
            if (!File.Exists(file) || File.ReadAllText(file) != accounts)
                Engine.AtomicFile.Write(file, accounts);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Error($"[Backend] The accounts can't be copied: {exception.Message}");
        }
    }
}
