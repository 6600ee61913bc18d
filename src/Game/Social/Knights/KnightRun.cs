namespace Quorvane.Social;

/// <summary>With what a knight has won a chapter.</summary>
/// <param name="Chapter">Counted from 1.</param>
/// <param name="Player">Tells the runs of one chapter apart, from 1.</param>
public sealed record KnightRun(int Chapter, int Player, long Power, string Attack, string Hp, string Defence, string Penetration, IReadOnlyList<string> Skills);
