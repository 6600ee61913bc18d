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

    public void Written(string file, int offset, byte[] content) => Add(disk => disk.Write(file, offset, content));

    public void Truncated(string file, int length) => Add(disk => disk.Truncate(file, length));

    public void Deleted(string file) => Add(disk => disk.Delete(file));

    public void Synced(string file) => Add(disk => disk.Sync(file));

    /// <summary>Notes that a round has finished for the player.</summary>
    public void Finished(int round)
    {
        var otherFiles = SmallFiles.Where(name => File.Exists(Path.Combine(_folder, name)))
            .ToDictionary(static name => name, name => File.ReadAllBytes(Path.Combine(_folder, name)));
        Add(disk => (disk.Round, disk.Others) = (round, otherFiles));
    }

    /// <summary>What is left after accidents at random moments, and the last round that was finished before each.</summary>
    public IEnumerable<(int Round, Dictionary<string, byte[]> Killed, Dictionary<string, byte[]> Unpowered)> SimulateAccidents(int count, Random random)
    {
        var disk = new Disk(_before);
        var moments = Enumerable.Range(0, count).Select(_ => random.Next(_events.Count)).Order().ToArray();
        var eventIndex = 0;
        foreach (var moment in moments)
        {
            for (; eventIndex <= moment; eventIndex++)
                _events[eventIndex](disk);
            yield return (disk.Round, disk.Files(static (_, current) => current), disk.Files((synced, current) => Tear(synced, current, random)));
        }
    }

    public void Dispose() => SqliteTap.Leave(_folder);

    private void Add(Event change)
    {
        lock (_events)
            _events.Add(change);
    }

    /// <summary>Each sector has reached the disk or not.</summary>
    private static byte[] Tear(byte[] synced, byte[] current, Random random)
    {
        var torn = (byte[])current.Clone();
        for (var offset = 0; offset < torn.Length; offset += Sector)
        {
            var sector = torn.AsSpan(offset, Math.Min(Sector, torn.Length - offset));
            if (random.Next(2) == 0)
                continue;
            sector.Clear();
            if (offset < synced.Length)
                synced.AsSpan(offset, Math.Min(sector.Length, synced.Length - offset)).CopyTo(sector);
        }
        return torn;
    }

    private sealed class Disk(Dictionary<string, byte[]> before)
    {
        private readonly Dictionary<string, byte[]> _synced = new(before);
        private readonly Dictionary<string, MemoryStream> _current = before.ToDictionary(static file => file.Key, static file => Open(file.Value));

        public int Round { get; set; }

        public Dictionary<string, byte[]> Others { get; set; } = [];

        public void Write(string file, int offset, byte[] content)
        {
            var written = Find(file);
            written.Position = offset;
            written.Write(content);
        }

        public void Truncate(string file, int length) => Find(file).SetLength(length);

        public void Delete(string file)
        {
            _current.Remove(file);
            _synced.Remove(file);
        }

        public void Sync(string file) => _synced[file] = Find(file).ToArray();

        public Dictionary<string, byte[]> Files(Func<byte[], byte[], byte[]> choose) =>
            _current.Select(file => KeyValuePair.Create(file.Key, choose(_synced.GetValueOrDefault(file.Key, []), file.Value.ToArray())))
                .Concat(Others).ToDictionary();

        private MemoryStream Find(string file) => _current.TryGetValue(file, out var stream) ? stream : _current[file] = Open([]);

        private static MemoryStream Open(byte[] content)
        {
            var file = new MemoryStream();
            file.Write(content);
            return file;
        }
    }
}
