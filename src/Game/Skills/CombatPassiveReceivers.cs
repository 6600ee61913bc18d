namespace Quorvane.Skills;

/// <summary>
/// Which of a fighter's skills answer which event. Formed anew when skills come or go; an event that is under way
/// keeps the list with which it began, so its skills may add others.
/// </summary>
public sealed class CombatPassiveReceivers
{
    private static readonly int Hooks = Enum.GetValues<CombatHook>().Length;

    private readonly SkillController[]?[] _receivers = new SkillController[Hooks][];
    private Dictionary<string, SkillController>? _source;
    private int _count;

    public ReadOnlySpan<SkillController> Get(Dictionary<string, SkillController>? source, CombatHook hook)
    {
        if (source is null)
            return default;
        if (_source != source || _count != source.Count)
        {
            Clear();
            (_source, _count) = (source, source.Count);
        }
        return _receivers[(int)hook] ??= [.. source.Values.Where(skill => SkillTypes.Answers(skill.GetType(), hook))];
    }

    /// <summary>Must be called when a skill was replaced by another one.</summary>
    public void Clear()
    {
        _source = null;
        Array.Clear(_receivers);
    }
}
