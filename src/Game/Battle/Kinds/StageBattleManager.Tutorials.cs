namespace Quorvane.Battle;

// The two lessons of the first chapters. Time stands still while the player is to press something.
public sealed partial class StageBattleManager
{
    private const int LastUltimateLesson = 8;
    private const int CrowdForUltimate = 30;
    private const float GaugeGift = 500;

    /// <summary>Until the crowd has come near.</summary>
    private const float CrowdNearsFor = 1.5f;

    /// <summary>In the first rush the hero gets a full ultimate gauge and learns to use it.</summary>
    private IEnumerator<Wait> StartUltimateTutorial()
    {
        while (!IsRushWave || !IsBattleStart)
            yield return Wait.Frame;
        while (IsRushWave && Enemies.Count < CrowdForUltimate)
            yield return Wait.Frame;
        yield return Wait.Seconds(CrowdNearsFor);
        Player!.AddUltimateGauge(GaugeGift, false);
        if (!IsRushWave || Scene is null)
            yield break;
        yield return Wait.Seconds(0.5f);
        yield return Wait.Through(HoldUntil("btnUltimate", () => Player is not { } hero || hero.GetUltimateGauge() < 1));
    }

    /// <summary>Two chapters on, the player learns that time can run faster; who can have that for free already knows.</summary>
    private IEnumerator<Wait> GameSpeedTutorial()
    {
        if (Scene is not { } scene || IsFastSpeedFree)
            yield break;
        yield return Wait.Seconds(5);
        if (!StageManager.Teach("GameSpeed"))
            yield break;
        World.TimeScale = 0;
        yield return Wait.Through(scene.Speak(
            new DialogueLine("Player", "main_tutorial_gamespeed_dialogue_0"), new DialogueLine("Player", "main_tutorial_gamespeed_dialogue_1")));
        // The offer that the button opens ends the lesson, whether the player accepts it or not.
        yield return Wait.Through(HoldUntil("btnGameSpeed", () => HasShowGameSpeedAd || scene.IsPopupOpen));
    }

    /// <summary>Points at a control and holds the time until the player has done his part; choices come first.</summary>
    private IEnumerator<Wait> HoldUntil(string control, Func<bool> isDone)
    {
        var usual = GamePlaySpeed == 1 ? 2 : 1;
        while (!IsBattleEnd && !isDone())
        {
            var isFree = !IsBattlePause && Choices.Current is null;
            Scene?.PointAt(isFree ? control : null);
            if (isFree)
                World.TimeScale = 0;
            yield return Wait.Frame;
        }
        Scene?.PointAt(null);
        if (!IsBattlePause && !Player!.IsPlayingUltimate)
            World.TimeScale = usual;
    }
}
