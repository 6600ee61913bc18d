namespace Quorvane.Battle;

/// <summary>Choices wait here for their turn. One at a time opens, while the battle runs, and holds it until it is closed.</summary>
public sealed class ChoiceQueue(BattleManager battle)
{
    private readonly List<BattleChoice> _waiting = [];

    /// <summary>The choice that the player has before him.</summary>
    public BattleChoice? Current { get; private set; }

    /// <summary>Something else is shown that choices shall not cover.</summary>
    public bool IsHeld { get; set; }

    public int Count => _waiting.Count;

    public bool IsWaiting(BattleChoice choice) => _waiting.Contains(choice);

    /// <param name="choice">What to offer; its offer is formed when it opens.</param>
    /// <param name="isPrimary">Before all others.</param>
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
        choice.Closed();
    }

    public void Clear()
    {
        _waiting.Clear();
        (Current, IsHeld) = (null, false);
    }

    /// <summary>Once a frame while the battle runs.</summary>
    internal void OpenNext()
    {
        // What is open is read or answered first; a choice would lie over it, or run off below it.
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
