namespace Quorvane.Battle;

// The two tutorials of the first chapters. Time stops while the player has to press something.
public sealed partial class StageBattleManager
{
    /// <summary>Players who return to the first chapter after a later wave know the ultimate.</summary>
    public const int LastUltimateLesson = 8;

    private const int CrowdForUltimate = 30;
    private const float GaugeGift = 500;

    /// <summary>Until the crowd is near.</summary>
    private const float CrowdApproachTime = 1.5f;

    /// <summary>In the first rush the hero gets a full ultimate gauge and learns to use it.</summary>
    private IEnumerator<Wait> StartUltimateTutorial()
    {
        while (!IsRushWave || !IsBattleStart)
            yield return Wait.Frame;
        while (IsRushWave && Enemies.Count < CrowdForUltimate)
            yield return Wait.Frame;
        yield return Wait.Seconds(CrowdApproachTime);
        Player!.AddRageSeconds(GaugeGift, false);
        if (!IsRushWave || Scene is null)
            yield break;
        yield return Wait.Seconds(0.5f);
        if (HasFired())
            yield break;
        yield return Wait.Through(Scene.ShowDialogue(new DialogueLine("Player", "main_tutorial_ultimate_dialogue")));
        yield return Wait.Through(HoldUntil("btnUltimate", HasFired));

        bool HasFired() => Player is not { } hero || hero.GetRageShare() < 1;
    }

    /// <summary>The second chapter teaches double speed, except to players who already have it for free.</summary>
    private IEnumerator<Wait> GameSpeedTutorial()
    {
        if (Scene is not { } scene || IsFastSpeedFree)
            yield break;
        yield return Wait.Seconds(5);
        if (!StageManager.RecordLesson("GameSpeed") || HasTriedSpeed)
            yield break;
        yield return Wait.Through(scene.ShowDialogue(
            new DialogueLine("Player", "main_tutorial_gamespeed_dialogue_0"), new DialogueLine("Player", "main_tutorial_gamespeed_dialogue_1")));
        yield return Wait.Through(HoldUntil("btnGameSpeed", () => HasTriedSpeed));
    }

    /// <summary>Points at a control and stops time until the player has used it. Whatever covers the battle comes first.</summary>
    private IEnumerator<Wait> HoldUntil(string control, Func<bool> isDone)
    {
        using var hold = World.HoldTime();
        try
        {
            while (!IsBattleEnd && !isDone())
            {
                Scene?.PointAt(IsBattlePause ? null : control);
                yield return Wait.Frame;
            }
        }
        finally
        {
            Scene?.PointAt(null);
        }
    }
}
