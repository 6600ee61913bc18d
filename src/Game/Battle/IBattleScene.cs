namespace Quorvane.Battle;

/// <summary>The game around a battle: background, music, dialogues, the way in and out. Battles do without it where there is no window.</summary>
public interface IBattleScene
{
    IBattleSound Sound { get; }

    /// <summary>Whether anything lies over the battle, or the whole game is out of sight.</summary>
    bool IsCovered { get; }

    /// <summary>Shows the battle's panel instead of the lobby; none for the idle battle.</summary>
    IBattlePanel? OpenPanel(BattleManager battle);

    void SetBackground(BattleContents contents, int area);

    void PlayMusic(BattleManager battle, BattleMusic music);

    /// <summary>Lets the sign-in that runs behind a new player's first battle finish, then goes on. When it has failed, the game leaves and never goes on.</summary>
    void AfterSignIn(Action next);

    /// <summary>Fades out, lets the battle clean up, and shows the lobby where the battle was started.</summary>
    void ReturnHome(BattleManager battle, Action cleanUp);

    /// <summary>Lets somebody speak; the steps end when the player has read it.</summary>
    IEnumerator<Wait> Speak(params DialogueLine[] lines);

    /// <summary>Points an arrow at a control of the battle's panel; none takes it away.</summary>
    void PointAt(string? control);
}

public enum BattleMusic
{
    /// <summary>That of the place, with drums.</summary>
    Fight,

    Rush,
    Boss,

    /// <summary>The battle is decided, but nobody has been told.</summary>
    None,

    /// <summary>That of the place, without drums.</summary>
    Peace,
}

/// <param name="Speaker">Whose picture is shown: a monster's name, or "Player".</param>
/// <param name="TextKey">What is said.</param>
/// <param name="Motion">What the picture does.</param>
public sealed record DialogueLine(string Speaker, string TextKey, Motion Motion = Motion.Idle);

/// <summary>Leads battles to the game around them.</summary>
public static class BattleScene
{
    /// <summary>None without a window.</summary>
    public static IBattleScene? Current
    {
        get => Session.State<Holder<IBattleScene>>().Value;
        set => Session.State<Holder<IBattleScene>>().Value = value;
    }
}
