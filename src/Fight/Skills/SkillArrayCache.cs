using System.Runtime.CompilerServices;

namespace Quorvane.Skills;

/// <summary>Caches a fighter's skills by type. An event in progress keeps the list it started with, so its skills may add others.</summary>
public sealed class SkillArrayCache(Dictionary<string, SkillController> skills)
{
    private static int _typeCount;

    private object?[] _skillsByType = [];

    /// <typeparam name="T">The class of a skill, or the interface of an event.</typeparam>
    public ReadOnlySpan<T> Of<T>() where T : class
    {
        if (skills.Count == 0)
            return default;
        return TypeIndex<T>.Value < _skillsByType.Length && _skillsByType[TypeIndex<T>.Value] is { } cached ? Unsafe.As<T[]>(cached) : Find<T>();
    }

    /// <summary>Call whenever skills are added or removed.</summary>
    public void Clear() => Array.Clear(_skillsByType);

    private T[] Find<T>() where T : class
    {
        if (_skillsByType.Length <= TypeIndex<T>.Value)
            Array.Resize(ref _skillsByType, _typeCount);
        // There are hundreds of monsters with a skill or two: no match must mean no allocation.
        T[] matches = [];
        foreach (var skill in skills.Values)
        {
            if (skill is T match)
                matches = [.. matches, match];
        }
        _skillsByType[TypeIndex<T>.Value] = matches;
        return matches;
    }

    /// <summary>Gives each type a fixed index, the same for all fighters, so that lookups need no search.</summary>
    private static class TypeIndex<T>
    {
        public static readonly int Value = Interlocked.Increment(ref _typeCount) - 1;
    }
}
