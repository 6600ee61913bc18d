namespace Quorvane.Tests;

/// <summary>
/// Records everything SQLite writes to a folder, so the moment of an accident can be chosen afterwards. A killed game
/// leaves all it had written; after a power failure, any part the disk hadn't confirmed may be missing.
/// </summary>
internal sealed class RecordedDisk : IDisposable
{
    private const int Sector = 512;

    /// <summary>They seldom change, and are written whole or not at all.</summary>
    private static readonly string[] SmallFiles = ["preferences.json", "device.id"];

    private readonly string _folder;
    private readonly Dictionary<string, byte[]> _before;
    private readonly List<Event> _events = [];

    public RecordedDisk(string folder)
    {
        _folder = folder;
        _before = Directory.GetFiles(folder, "backend.db*").ToDictionary(static file => Path.GetFileName(file), File.ReadAllBytes);
        SqliteTap.Watch(folder, this);
    }

    private delegate void Event(Disk disk);

    public void Written(string file, int place, byte[] content) => Add(disk => disk.Write(file, place, content));

    public void Truncated(string file, int length) => Add(disk => disk.Truncate(file, length));

    public void Deleted(string file) => Add(disk => disk.Delete(file));

    public void Synced(string file) => Add(disk => disk.Sync(file));

    /// <summary>Notes that a round has finished for the player.</summary>
    public void Finished(int round)
    {
        var others = SmallFiles.Where(name => File.Exists(Path.Combine(_folder, name))).ToDictionary(static name => name, name => File.ReadAllBytes(Path.Combine(_folder, name)));
        Add(disk => (disk.Round, disk.Others) = (round, others));
    }

    /// <summary>What is left after accidents at random moments, and the last round that was finished before each.</summary>
    public IEnumerable<(int Round, Dictionary<string, byte[]> Killed, Dictionary<string, byte[]> Unpowered)> Break(int count, Random random)
    {
        var disk = new Disk(_before);
        var moments = Enumerable.Range(0, count).Select(_ => random.Next(_events.Count)).Order().ToArray();
        var done = 0;
        foreach (var moment in moments)
        {
            for (; done <= moment; done++)
                _events[done](disk);
            yield return (disk.Round, disk.Files(static (_, present) => present), disk.Files((safe, present) => Tear(safe, present, random)));
        }
    }

    public void Dispose() => SqliteTap.Leave(_folder);

    private void Add(Event what)
    {
        lock (_events)
            _events.Add(what);
    }

    /// <summary>Each sector has reached the disk or not.</summary>
    private static byte[] Tear(byte[] safe, byte[] present, Random random)
    {
        var torn = (byte[])present.Clone();
        for (var at = 0; at < torn.Length; at += Sector)
        {
            var sector = torn.AsSpan(at, Math.Min(Sector, torn.Length - at));
            if (random.Next(2) == 0)
                continue;
            sector.Clear();
            if (at < safe.Length)
                safe.AsSpan(at, Math.Min(sector.Length, safe.Length - at)).CopyTo(sector);
        }
        return torn;
    }

    private sealed class Disk(Dictionary<string, byte[]> before)
    {
        private readonly Dictionary<string, byte[]> _safe = new(before);
        private readonly Dictionary<string, MemoryStream> _present = before.ToDictionary(static file => file.Key, static file => Open(file.Value));

        public int Round { get; set; }

        public Dictionary<string, byte[]> Others { get; set; } = [];

        public void Write(string file, int place, byte[] content)
        {
            var written = Find(file);
            written.Position = place;
            written.Write(content);
        }

        public void Truncate(string file, int length) => Find(file).SetLength(length);

        public void Delete(string file)
        {
            _present.Remove(file);
            _safe.Remove(file);
        }

        public void Sync(string file) => _safe[file] = Find(file).ToArray();

        public Dictionary<string, byte[]> Files(Func<byte[], byte[], byte[]> choose) =>
            _present.Select(file => KeyValuePair.Create(file.Key, choose(_safe.GetValueOrDefault(file.Key, []), file.Value.ToArray()))).Concat(Others).ToDictionary();

        private MemoryStream Find(string file) => _present.TryGetValue(file, out var known) ? known : _present[file] = Open([]);

        private static MemoryStream Open(byte[] content)
        {
            var file = new MemoryStream();
            file.Write(content);
            return file;
        }
    }
}
