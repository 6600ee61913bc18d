namespace Quorvane.Social;

/// <summary>A knight's build in a won chapter.</summary>
/// <param name="Chapter">Counted from 1.</param>
/// <param name="Number">Numbers the runs of one chapter, from 1.</param>
public sealed record KnightRun(int Chapter, int Number, long Power, string Attack, string Hp, string Defence, string Penetration, IReadOnlyList<string> Skills);
