namespace Quorvane.Battle;

/// <summary>Queues choices. They open one at a time while the battle runs, and pause it until they are closed.</summary>
public sealed class ChoiceQueue(BattleManager battle)
{
    private readonly List<BattleChoice> _waiting = [];

    /// <summary>The choice that is open.</summary>
    public BattleChoice? Current { get; private set; }

    /// <summary>Holds choices back while they would cover something.</summary>
    public bool IsHeld { get; set; }

    public int Count => _waiting.Count;

    public bool IsWaiting(BattleChoice choice) => _waiting.Contains(choice);

    /// <param name="choice">The choice. Its offer is drawn when it opens.</param>
    /// <param name="isPrimary">Puts it first.</param>
    public void Add(BattleChoice choice, bool isPrimary = false)
    {
        if (battle.IsBattleEnd)
            return;
        choice.Battle = battle;
        _waiting.Insert(isPrimary ? 0 : _waiting.Count, choice);
    }

    public void Close(BattleChoice choice)
    {
        if (Current != choice)
            return;
        Current = null;
        choice.OnClosed();
    }

    public void Clear()
    {
        _waiting.Clear();
        (Current, IsHeld) = (null, false);
    }

    /// <summary>Once a frame while the battle runs.</summary>
    internal void OpenNext()
    {
        // What is open comes first: a new choice would cover it, or time out below it.
        if (_waiting.Count == 0 || Current is not null || IsHeld)
            return;
        var choice = _waiting[0];
        _waiting.RemoveAt(0);
        Current = choice;
        if (!choice.Prepare())
        {
            Close(choice);
        }
        else if (battle.Panel is { } panel)
        {
            panel.ShowChoice(choice);
        }
        else
        {
            choice.Decide();
            Close(choice);
        }
    }
}
