using System.IO.Compression;
using System.Text;
using Quorvane.LocalBackend;

namespace Quorvane.Tests.LocalBackend;

/// <summary>What becomes of a player whose database was damaged while the game was closed.</summary>
public sealed class DamagedDatabaseTests : IDisposable
{
    private const string SaveTemplate = """{"PlayData":{"Version":{"uid":"UID","AppVersion":"1.0.0"},"CheckPoint":{"time":77}},"Content":"NUMBER"}""";

    private readonly TestBackend _test = new();
    private readonly string _uid;

    public DamagedDatabaseTests()
    {
        _uid = _test.SignInAsGuest();
        Save("first");
        Save("second");
    }

    private string Database => Path.Combine(_test.Folder, "backend.db");

    public void Dispose() => _test.Dispose();

    [Theory]
    [InlineData(3)]
    [InlineData(18)]
    [InlineData(62)]
    [InlineData(101)]
    [InlineData(4000)]
    [InlineData(4004)]
    [InlineData(4096 + 2000)]
    public void One_flipped_bit_loses_nothing(int offset)
    {
        _test.Restart(() => Change(file =>
        {
            file.Position = offset;
            var value = file.ReadByte();
            file.Position = offset;
            file.WriteByte((byte)(value ^ 4));
        }));
        Assert.Equal(_uid, _test.Backend.Authentication.CurrentUser?.Uid);
        Assert.Contains("second", Load());
    }

    /// <summary>It is only needed if the database is lost.</summary>
    [Theory]
    [InlineData("""{"ann":5}""")]
    [InlineData("""{"ann":{"password":"x"}}""")]
    [InlineData("""{"/":{"email":"ann@kingdom.example","password":"x"}}""")]
    public void A_damaged_copy_of_the_accounts_is_ignored(string copy) =>
        _test.Restart(() => File.WriteAllText(Path.Combine(_test.Folder, "backups", "accounts.json"), copy));

    /// <summary>Truncated, randomly overwritten, or with parts in the wrong place.</summary>
    [Fact]
    public void Salvage_ends_whatever_the_damage()
    {
        _test.Close();
        var whole = File.ReadAllBytes(Database);
        Parallel.For(0, 200, seed =>
        {
            var file = Path.Combine(_test.Folder, $"{seed}.db");
            File.WriteAllBytes(file, Damage(whole, new Random(seed)));
            var salvage = new Thread(() => Salvage.Run(file)) { IsBackground = true };
            salvage.Start();
            Assert.True(salvage.Join(TestEnvironment.TimeLimit), $"Salvaging damage {seed} never ends.");
        });
    }

    /// <summary>Each would otherwise stay lost, and close the server, lock a hero out, issue a number twice or leave a knight nameless.</summary>
    [Fact]
    public void Values_the_backend_needs_are_restored_one_by_one()
    {
        var (_, number) = _test.NewCharacter();
        string[] lost = ["ServerState/state/live/deploy", "ServerState/state/live/onAndroid",
            "ServerParts/serverIndex", $"Characters/{number}", "Settings/NewestCharacter", "Ranking/Stage/s000001/K7/name"];
        var before = Array.ConvertAll(lost, path => ExecuteSql($"SELECT value FROM node WHERE path = '{path}'"));
        Assert.DoesNotContain(null, before);

        _test.Restart(() =>
        {
            Array.ForEach(lost, path => ExecuteSql($"DELETE FROM node WHERE path = '{path}'"));
            ExecuteSql("""UPDATE node SET value = '"8.0.0"' WHERE path = 'ServerState/state/live/verAndroid'""");
            ExecuteSql("UPDATE node SET path = 'ServerState/state/live/OniOS' WHERE path = 'ServerState/state/live/oniOS'");
        });

        Assert.Equal(before, Array.ConvertAll(lost, path => ExecuteSql($"SELECT value FROM node WHERE path = '{path}'")));
        Assert.Equal(("\"0.0.0\"", 1L), (ExecuteSql("SELECT value FROM node WHERE path = 'ServerState/state/live/verAndroid'"),
            ExecuteSql("SELECT count(*) FROM node WHERE path LIKE 'ServerState/state/live/onios'")));
    }

    [Fact]
    public void A_coupon_is_readable_even_if_the_key_was_lost()
    {
        _test.Restart(() => ExecuteSql("DELETE FROM node WHERE path = 'Settings/Cipher'"));
        var coupon = _test.Wait(_test.Documents.Get((DataPath)"Server" / "Group" / "Reward" / "Coupon" / "Publish" / "HELLOHERO"))!.Fields;
        Assert.Contains("HELLOHERO", _test.Backend.Cipher.Decrypt((string)coupon["Data"]!, (long)coupon["Time"]!));
    }

    /// <summary>As on a full disk, SQLite can't open its side files.</summary>
    [Fact]
    public void Salvage_waits_until_the_file_can_be_read()
    {
        _test.Close();
        Change(static file => file.Write(new byte[100]));
        var inTheWay = Directory.CreateDirectory(Database + ".damaged-wal");
        Assert.Equal(BackendStatus.NoAccess, _test.Reopen());

        inTheWay.Delete();
        Assert.Equal(BackendStatus.Available, _test.Wait(_test.Backend.Open()));
        Assert.Contains("second", Load());
    }

    [Fact]
    public void Salvage_resumes_after_being_killed()
    {
        _test.Restart(() => File.Move(Database, Database + ".damaged"));
        Assert.Contains("second", Load());
    }

    /// <summary>Copied along with the rest, it replaces the log of a crash. SQLite itself deletes its log.</summary>
    [Fact]
    public void A_closed_folder_has_an_empty_log()
    {
        _test.Close();
        Assert.Equal(0, new FileInfo(Database + "-wal").Length);
    }

    /// <summary>The copied folder has no log, as those of older versions. The log here may be another player's, or older than the copy.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_copied_folder_may_replace_one_that_a_crash_left(bool isSamePlayers)
    {
        byte[] log;
        using (var other = new TestBackend())
            log = File.ReadAllBytes(Path.Combine(isSamePlayers ? _test.Folder : other.Folder, "backend.db-wal"));
        _test.Clock.Advance(TimeSpan.FromHours(1));
        Save("third");

        _test.Restart(() => File.WriteAllBytes(Database + "-wal", log));

        Assert.Contains("third", Load());
    }

    /// <summary>The copied folder lacks the database, or has half of it.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(5000)]
    public void Lost_progress_is_never_taken_for_a_new_player(long length)
    {
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_12.json", TextOf("backup")));
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_12_Log.json", "[]"));
        _test.Close();
        if (length < 0)
            File.Delete(Database);
        else
            Change(file => file.SetLength(length));

        Assert.Equal(BackendStatus.Lost, _test.Reopen());
        var backup = _test.Wait(_test.Backend.FindBackups())[0];
        Assert.Equal((_uid, "u0", _test.Now), (backup.Uid, backup.UserKey, backup.Time));
        _test.Wait(_test.Backend.Restore(backup));
        Assert.Equal(BackendStatus.Available, _test.Wait(_test.Backend.Open()));
        Assert.Equal(_uid, _test.Backend.Authentication.CurrentUser?.Uid);
        Assert.Contains("backup", Load());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    [InlineData(-1)]
    public void A_truncated_backup_doesnt_hide_a_complete_one(int length)
    {
        var backups = Path.Combine(_test.Folder, "backups");
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_12.json", TextOf("whole")));
        var whole = Directory.GetFiles(backups);
        _test.Clock.Advance(TimeSpan.FromHours(1));
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_13.json", TextOf("cut off")));
        using (var newest = File.OpenWrite(Directory.GetFiles(backups).Except(whole).Single()))
            newest.SetLength(length < 0 ? newest.Length + length : length);

        Assert.Equal(TextOf("whole"), Assert.Single(_test.Wait(_test.Backend.FindBackups())).Save);
    }

    /// <summary>Otherwise every timer would stand still until the machine's clock caught up.</summary>
    [Fact]
    public void The_clock_continues_from_a_backup_made_while_the_machine_was_ahead()
    {
        _test.Clock.Advance(TimeSpan.FromDays(10));
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_12.json", TextOf("backup")));
        _test.Close();
        _test.Clock.SetUtcNow(_test.Clock.GetUtcNow() - TimeSpan.FromDays(10));
        File.Delete(Database);
        Assert.Equal(BackendStatus.Lost, _test.Reopen());
        var backups = _test.Wait(_test.Backend.FindBackups());

        _test.Wait(_test.Backend.Restore(backups));
        Assert.Equal(BackendStatus.Available, _test.Wait(_test.Backend.Open()));

        Assert.True(_test.Call("live_user-getNumberID", new() { ["uid"] = _uid, ["name"] = "P", ["index"] = 0 }).Time >= backups[0].Time);
    }

    [Fact]
    public void Backups_from_the_first_version_are_identified_by_their_content()
    {
        var storage = new LocalStorage(Path.Combine(_test.Folder, "backups"), static () => Caller.Operator, () => _test.Now);
        Directory.CreateDirectory(Path.Combine(_test.Folder, "backups"));
        using (var packed = new GZipStream(File.Create(storage.FileOf($"UserData/live/{_uid}/u1/10_12.json")), CompressionLevel.Fastest))
            packed.Write(Encoding.UTF8.GetBytes(TextOf("backup")));

        var backup = Assert.Single(_test.Wait(_test.Backend.FindBackups()));

        Assert.Equal(new Backup(_uid, "u1", 77, TextOf("backup")), backup);
    }

    [Fact]
    public void A_player_may_start_over()
    {
        _test.Wait(_test.Backend.Storage.Upload($"UserData/live/{_uid}/u0/10_12.json", TextOf("backup")));
        _test.Close();
        File.Delete(Database);
        Assert.Equal(BackendStatus.Lost, _test.Reopen());
        _test.Backend.StartOver();
        Assert.Equal(BackendStatus.Available, _test.Wait(_test.Backend.Open()));
        Assert.Null(_test.Backend.Authentication.CurrentUser);
    }

    [Fact]
    public void A_read_only_folder_is_reported_as_such()
    {
        _test.Close();
        var inTheWay = Path.Combine(_test.Folder, "lock");
        File.Delete(inTheWay);
        Directory.CreateDirectory(inTheWay);
        Assert.Equal(BackendStatus.ReadOnly, _test.Reopen());
    }

    private string TextOf(string content) => SaveTemplate.Replace("UID", _uid).Replace("NUMBER", content);

    private void Save(string content)
    {
        var data = _test.Backend.Cipher.Encrypt(TextOf(content), _test.Now);
        Assert.Equal(ResCode.Success, _test.Call("live_user-set", new() { ["uid"] = _uid, ["userKey"] = "u0", ["data"] = data, ["time"] = _test.Now }).Code);
    }

    private string Load()
    {
        var answer = _test.Call("live_user-get", new() { ["uid"] = _uid, ["userKey"] = "u0" });
        return answer.Data is string { Length: > 0 } data ? _test.Backend.Cipher.Decrypt(data, answer.Time) : "";
    }

    private static byte[] Damage(byte[] whole, Random random)
    {
        var damaged = (byte[])whole.Clone();
        var (offset, length) = (random.Next(whole.Length), random.Next(8192));
        var hit = damaged.AsSpan(offset, Math.Min(length, whole.Length - offset));
        switch (random.Next(3))
        {
            case 0:
                return damaged[..offset];
            case 1:
                random.NextBytes(hit);
                return damaged;
            default:
                whole.AsSpan(random.Next(whole.Length - hit.Length), hit.Length).CopyTo(hit);
                return damaged;
        }
    }

    private object? ExecuteSql(string sql)
    {
        using var file = Store.Connect(Database);
        using var command = file.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    private void Change(Action<FileStream> change)
    {
        using var file = File.Open(Database, FileMode.Open);
        change(file);
    }
}
