namespace Quorvane.SoundMaker;

internal static class Pitch
{
    private static readonly Dictionary<char, int> Steps = new() { ['C'] = 0, ['D'] = 2, ['E'] = 4, ['F'] = 5, ['G'] = 7, ['A'] = 9, ['B'] = 11 };

    /// <summary>The frequency of a note such as F#4 or Bb5.</summary>
    public static double Read(string note) => Of(HalfStep(note) + 12 * (note[^1] - '4'));

    /// <summary>Half steps above the C in the middle.</summary>
    public static double Of(int halfSteps) => 261.626 * Math.Pow(2, halfSteps / 12.0);

    public static int HalfStep(string note) => Steps[note[0]] + (note.Length > 1 ? note[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0);
}

/// <summary>Three notes that sound together.</summary>
internal sealed record Chord(int Root, int Third, int Fifth)
{
    public IEnumerable<double> Notes => new[] { Root, Root + Third, Root + Fifth }.Select(static step => Pitch.Of(step > 7 ? step - 12 : step));

    /// <summary>C, F#, Am or Bdim.</summary>
    public static Chord Read(string name)
    {
        var kind = name[(name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1)..];
        return new Chord(Pitch.HalfStep(name), kind is "m" or "dim" ? 3 : 4, kind == "dim" ? 6 : 7);
    }

    public double Bass(int degree) => Pitch.Of(Root - 24 + degree switch { 3 => Third, 5 => Fifth, 8 => 12, _ => 0 });
}
