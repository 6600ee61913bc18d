namespace Quorvane.Battle;

/// <summary>
/// The screen of a battle. It reads waves, missions, timers and the hero from the battle each frame; the battle only calls
/// it to open something or to show an event.
/// </summary>
public interface IBattlePanel : IBattleScreen
{
    /// <summary>Shows a choice and closes it when the player has made it.</summary>
    void ShowChoice(BattleChoice choice);

    /// <summary>Asks whether to revive the hero: <see cref="BattleManager.ReviveAd"/> or <see cref="BattleManager.DeclineRevive"/>.</summary>
    void ShowRevive();

    void ShowResult(BattleResult result);

    /// <summary>Says that a boss is coming.</summary>
    void ShowBossNotice();

    /// <summary>Introduces a monster that the player sees for the first time.</summary>
    void ShowMonster(MonsterKey key);

    /// <summary>Shows how to walk.</summary>
    void ShowMoveHint();

    /// <summary>An exclamation mark over a fighter's head.</summary>
    void ShowSurprise(Character fighter);

    /// <summary>Lets a chest with an ad offer float by.</summary>
    void ShowAdChest();

    /// <summary>Closes all popups, because the battle or a round has ended.</summary>
    void CloseAllPopup();
}

/// <summary>How a battle went.</summary>
/// <param name="Score">The level, counted from 1; in the arena the rating.</param>
/// <param name="SubScore">The wave; in the rune dungeon the damage, in the arena the change of the rating.</param>
public sealed record BattleResult(BattleContents Contents, bool IsChallenge, bool IsClear, BigNumber Score, BigNumber SubScore, IReadOnlyList<ItemBase> Rewards)
{
    /// <summary>Whether there is only a score to win.</summary>
    public bool IsScored => Dungeon.Find(Contents) is { IsScored: true };

    /// <summary>True unless the battle was lost.</summary>
    public bool IsSuccess => IsClear || IsScored;

    /// <summary>False for a battle given up before it reached anything.</summary>
    public bool HasScore => Score > 1 || SubScore > 0;

    /// <summary>A new record for the player.</summary>
    public bool IsBest { get; init; }

    /// <summary>The battle would have cost a ticket, but took none.</summary>
    public bool KeepsTicket { get; init; }

    /// <summary>The stars a challenge was won with. They are fixed at the victory, so later hits don't change them.</summary>
    public IReadOnlyList<int> Stars { get; init; } = [];
}
