namespace Quorvane.Events;

/// <summary>Occasions for the statue to speak.</summary>
internal enum StatueSituation
{
    Greeting,
    RoundStart,
    Tier17,
    Tier19,
    PlayerPerfect,
    PlayerBust,
    StatueTurn,
    StatueBust,
    StatueWin,
    StatueLoss,
    NoTicket,
}

/// <summary>The statue's comments on the game.</summary>
internal static class StatueTrialLines
{
    public static string GetRandomLine(StatueSituation situation)
    {
        var (topic, count) = situation switch
        {
            StatueSituation.Greeting => ("greeting", 3),
            StatueSituation.RoundStart => ("round_start", 3),
            StatueSituation.Tier17 => ("tier17", 3),
            StatueSituation.Tier19 => ("tier19", 3),
            StatueSituation.PlayerPerfect => ("player_perfect", 3),
            StatueSituation.PlayerBust => ("player_bust", 4),
            StatueSituation.StatueTurn => ("statue_turn", 3),
            StatueSituation.StatueBust => ("statue_bust", 3),
            StatueSituation.StatueWin => ("statue_win", 4),
            StatueSituation.StatueLoss => ("statue_loss", 4),
            _ => ("no_ticket", 3),
        };
        return Lang.GetStringFromKey($"minigame_dice_line_{topic}_{Gambler.Gamble(count) + 1}");
    }
}
