namespace Quorvane.SoundMaker;

/// <summary>The notes of a key, such as "F major". Keys count half steps; 60 is middle C.</summary>
internal sealed record Scale(int Tonic, int[] Steps)
{
    /// <summary>Tonics above E move down an octave, so that no key is much higher than another.</summary>
    private const int MaxTonic = 4;

    private static readonly int[] MajorChord = [0, 4, 7];

    private const string NoteNames = "C D EF G A B";

    public static Scale Read(string name)
    {
        var words = name.Split(' ');
        var tonic = NoteNames.IndexOf(words[0][0]) + (words[0].EndsWith('b') ? -1 : words[0].EndsWith('#') ? 1 : 0);
        return new Scale(tonic > MaxTonic ? tonic - 12 : tonic, words[1] switch
        {
            "major" => [0, 2, 4, 5, 7, 9, 11],
            "minor" => [0, 2, 3, 5, 7, 8, 10],
            "dorian" => [0, 2, 3, 5, 7, 9, 10],
            "mixolydian" => [0, 2, 4, 5, 7, 9, 10],
            "lydian" => [0, 2, 4, 6, 7, 9, 11],
            "phrygian" => [0, 1, 3, 5, 7, 8, 10],
            "harmonic" => [0, 2, 3, 5, 7, 8, 11],
            _ => throw new FormatException($"There is no scale \"{name}\"."),
        });
    }

    /// <summary>The key of a degree; 1 is the tonic, 8 the one above.</summary>
    public int KeyOf(int degree, int octave)
    {
        var octaves = (int)Math.Floor((degree - 1) / 7.0);
        return 12 * (octave + 1 + octaves) + Tonic + Steps[degree - 1 - 7 * octaves];
    }

    /// <summary>The nearest major chord of this scale, counted in half steps from F. One with the tonic may be farther away.</summary>
    public int FanfareRise => Enumerable.Range(-5, 12)
        .Where(rise => MajorChord.All(step => Has(5 + rise + step)))
        .MinBy(rise => Math.Abs(rise) + (MajorChord.Any(step => (5 + rise + step - Tonic) % 12 == 0) ? 0 : 2.5));

    private bool Has(int key) => Steps.Contains((key - Tonic + 24) % 12);

    public static double Frequency(int key) => 440 * Math.Pow(2, (key - 69) / 12.0);
}
