namespace Quorvane.SoundMaker;

/// <summary>A note, chord or drum beat; its start and length are in bars.</summary>
internal readonly record struct Note(double Start, double Length, string Name);

/// <summary>
/// A line of music: bars between "|", each divided evenly among its notes. "." is silence, "-" holds the last note, "1+3+5"
/// sound together. A melody's notes are degrees of the scale, ' and , raise and lower them an octave, # and b a half step.
/// </summary>
internal sealed class Line
{
    private readonly List<Note> _notes = [];

    public Line(string text)
    {
        var bars = text.Split('|', StringSplitOptions.TrimEntries);
        Bars = bars.Length;
        for (var bar = 0; bar < bars.Length; bar++)
        {
            var words = bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var i = 0; i < words.Length; i++)
                Add(words[i], bar + (double)i / words.Length, 1.0 / words.Length);
        }
    }

    public int Bars { get; }
    public IEnumerable<Note> Notes => _notes;

    /// <summary>The last note begun by then.</summary>
    public string NameAt(double bar) => _notes.Last(note => note.Start <= bar % Bars + 1e-6).Name;

    /// <summary>Splits a note into its degree and its marks.</summary>
    public static (int Degree, int Octaves, int HalfSteps) Read(string note) =>
        (int.Parse(note.TrimEnd('\'', ',', '#', 'b')), Count(note, '\'') - Count(note, ','), Count(note, '#') - Count(note, 'b'));

    private static int Count(string note, char mark) => note.AsSpan().Count(mark);

    private void Add(string word, double start, double length)
    {
        if (word is not ("." or "-"))
            _notes.AddRange(word.Split('+').Select(name => new Note(start, length, name)));
        else if (word == "-" && _notes.Count > 0)
            Hold(_notes[^1].Start, start + length);
    }

    private void Hold(double start, double end)
    {
        for (var i = _notes.Count - 1; i >= 0 && _notes[i].Start == start; i--)
            _notes[i] = _notes[i] with { Length = end - start };
    }
}
