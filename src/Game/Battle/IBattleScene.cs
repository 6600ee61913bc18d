namespace Quorvane.Battle;

/// <summary>The game around a battle: background, music, dialogue, entering and leaving. Without a window there is none.</summary>
public interface IBattleScene
{
    /// <summary>Null while a screen of the lobby covers the fight behind it.</summary>
    IBattleSound? Sound { get; }

    /// <summary>Whether anything covers the battle, or the window is minimized.</summary>
    bool IsCovered { get; }

    /// <summary>Shows the battle's panel instead of the lobby; null for the idle battle.</summary>
    IBattlePanel? OpenPanel(BattleManager battle);

    void SetBackground(BattleContents contents, int area);

    void PlayMusic(BattleManager battle, BattleMusic music);

    /// <summary>Waits for the sign-in behind a new player's first battle, then continues. If it fails, the game returns to the start screen instead.</summary>
    void RunAfterSignIn(Action next);

    /// <summary>Fades out, lets the battle clean up, and shows the lobby where the battle was started.</summary>
    void ReturnHome(BattleManager battle, Action cleanUp);

    /// <summary>Shows a dialogue; ends when the player has read it.</summary>
    IEnumerator<Wait> ShowDialogue(params DialogueLine[] lines);

    /// <summary>Points an arrow at a control of the battle's panel; null removes it.</summary>
    void PointAt(string? control);
}

public enum BattleMusic
{
    /// <summary>The place's music, with its rhythm section.</summary>
    Fight,

    Rush,
    Boss,

    /// <summary>Silence until the result of the battle is shown.</summary>
    None,

    /// <summary>The place's music, without its rhythm section.</summary>
    Peace,
}

/// <param name="Speaker">Whose picture is shown: a monster's name, or "Player".</param>
/// <param name="TextKey">What is said.</param>
/// <param name="Motion">What the picture does.</param>
public sealed record DialogueLine(string Speaker, string TextKey, Motion Motion = Motion.Idle);

/// <summary>Links battles to the game around them.</summary>
public static class BattleScene
{
    /// <summary>Null without a window.</summary>
    public static IBattleScene? Current
    {
        get => Session.State<Holder<IBattleScene>>().Value;
        set => Session.State<Holder<IBattleScene>>().Value = value;
    }
}
