using System.Runtime.CompilerServices;

namespace Quorvane.Skills;

/// <summary>Caches a fighter's skills by type. An event in progress keeps the list it started with, so its skills may add others.</summary>
public sealed class SkillAnswers(Dictionary<string, SkillController> skills)
{
    private static int _kinds;

    private object?[] _found = [];

    /// <typeparam name="T">The class of a skill, or the interface of an event.</typeparam>
    public ReadOnlySpan<T> Of<T>() where T : class
    {
        if (skills.Count == 0)
            return default;
        return Kind<T>.Place < _found.Length && _found[Kind<T>.Place] is { } known ? Unsafe.As<T[]>(known) : Find<T>();
    }

    /// <summary>Call whenever skills are added or removed.</summary>
    public void Clear() => Array.Clear(_found);

    private T[] Find<T>() where T : class
    {
        if (_found.Length <= Kind<T>.Place)
            Array.Resize(ref _found, _kinds);
        // There are hundreds of monsters with a skill or two: no match must mean no allocation.
        T[] found = [];
        foreach (var skill in skills.Values)
        {
            if (skill is T answering)
                found = [.. found, answering];
        }
        _found[Kind<T>.Place] = found;
        return found;
    }

    /// <summary>Gives each type a fixed index, the same for all fighters, so that lookups need no search.</summary>
    private static class Kind<T>
    {
        public static readonly int Place = Interlocked.Increment(ref _kinds) - 1;
    }
}
