namespace Quorvane.Social;

/// <summary>A knight's build in a won chapter.</summary>
/// <param name="Chapter">Counted from 1.</param>
/// <param name="Player">Numbers the runs of one chapter, from 1.</param>
public sealed record KnightRun(int Chapter, int Player, long Power, string Attack, string Hp, string Defence, string Penetration, IReadOnlyList<string> Skills);
