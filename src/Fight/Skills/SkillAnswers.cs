using System.Runtime.CompilerServices;

namespace Quorvane.Skills;

/// <summary>
/// Which of a fighter's skills are of one kind, looked up when it is first asked for. An event that is under way keeps
/// the list with which it began, so its skills may add others.
/// </summary>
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

    /// <summary>Must be called whenever skills came or went.</summary>
    public void Clear() => Array.Clear(_found);

    private T[] Find<T>() where T : class
    {
        if (_found.Length <= Kind<T>.Place)
            Array.Resize(ref _found, _kinds);
        // Most monsters have one skill or two, and come by the hundred: whoever doesn't answer costs nothing.
        T[] found = [];
        foreach (var skill in skills.Values)
        {
            if (skill is T answering)
                found = [.. found, answering];
        }
        _found[Kind<T>.Place] = found;
        return found;
    }

    /// <summary>Gives each kind a place of its own, the same for all fighters, so that nobody has to search.</summary>
    private static class Kind<T>
    {
        public static readonly int Place = Interlocked.Increment(ref _kinds) - 1;
    }
}
