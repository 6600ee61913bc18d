namespace Quorvane.Battle;

/// <summary>
/// The screen of a battle. It reads waves, missions, timers and the hero from the battle whenever it draws; the battle
/// only tells it what must open or happens in a moment.
/// </summary>
public interface IBattlePanel : IBattleScreen
{
    /// <summary>Shows a choice and closes it when the player has made it.</summary>
    void ShowChoice(BattleChoice choice);

    /// <summary>Asks whether the fallen hero shall rise: <see cref="BattleManager.ReviveAd"/> or <see cref="BattleManager.DeclineRevive"/>.</summary>
    void ShowRevive();

    void ShowResult(BattleResult result);

    /// <summary>Says that a boss is coming.</summary>
    void ShowBossNotice();

    /// <summary>A monster is about to appear; the first time the player gets to know it.</summary>
    void ShowMonster(MonsterKey key);

    /// <summary>Teaches how to walk, now that the hero can.</summary>
    void ShowMoveHint();

    /// <summary>An exclamation mark over somebody's head.</summary>
    void ShowSurprise(Character fighter);

    /// <summary>Lets an offered advertisement float over the field.</summary>
    void ShowAdChest();

    /// <summary>The battle has ended: nothing may lie over the field any more.</summary>
    void CloseAllPopup();
}

/// <summary>How a battle went.</summary>
/// <param name="Score">The level as the player counts it; the rating in the arena.</param>
/// <param name="SubScore">The wave; the damage in the rune dungeon, and in the arena what the match did to the rating.</param>
public sealed record BattleResult(BattleContents Contents, bool IsChallenge, bool IsClear, BigNumber Score, BigNumber SubScore, IReadOnlyList<ItemBase> Rewards)
{
    /// <summary>There is no victory to win, only a score.</summary>
    public bool IsScored => Dungeon.Find(Contents) is { IsScored: true };

    /// <summary>Nobody has lost.</summary>
    public bool IsCheerful => IsClear || IsScored;

    /// <summary>Whoever gives up at once has reached nothing that could be praised.</summary>
    public bool HasScore => Score > 1 || SubScore > 0;

    /// <summary>The player had never come so far.</summary>
    public bool IsBest { get; init; }

    /// <summary>The battle would have cost a ticket, but took none.</summary>
    public bool KeepsTicket { get; init; }

    /// <summary>Which of a challenge's stars the victory earned. What still flies about afterwards changes nothing.</summary>
    public IReadOnlyList<int> Stars { get; init; } = [];
}
