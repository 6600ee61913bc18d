using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Combat;

public static class CharacterExtensions
{
    /// <summary>Whether there is a fighter who is alive and on the field.</summary>
    public static bool IsAlive([NotNullWhen(true)] this Character? fighter) =>
        fighter is { IsDead: false, IsDestroyed: false, Object.IsActiveInScene: true };
}
