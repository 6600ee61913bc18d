namespace Quorvane.SoundMaker;

/// <summary>All music: the instruments, the chords and melodies that the pieces share, and the pieces.</summary>
internal sealed record Score
{
    public required Dictionary<string, string[]> Instruments { get; init; }
    public required Dictionary<string, string> Chords { get; init; }
    public required Dictionary<string, string> Melodies { get; init; }
    public required Dictionary<string, Band> Bands { get; init; }
    public required Dictionary<string, Piece> Pieces { get; init; }

    public static Line Join(Dictionary<string, string> lines, string names) =>
        new(string.Join('|', names.Split(' ').Select(name => lines[name])));
}
