namespace Quorvane.Battle;

// Walking: the run into a fight, and the tutorial.
public abstract partial class BattleManager
{
    private const float RunUpSpeed = 15;
    private const string WalkLesson = "Walk";

    /// <summary>Runs the hero to where his weapon reaches enemies.</summary>
    protected IEnumerator<Wait> RunUp(Player hero, Vector3 destination)
    {
        hero.Animator.Play(Motion.Walk);
        while (hero.Position != destination && !hero.IsMoving)
        {
            yield return Wait.Frame;
            hero.Object.Position = Flat.MoveTowards(hero.Position, destination, RunUpSpeed * World.DeltaTime);
        }
        hero.Animator.Play(Motion.Idle);
    }

    /// <summary>Shows how to walk, unless the player has walked before. The rune dungeon shows it once anyway, with its own reason to walk.</summary>
    protected IEnumerator<Wait> TeachWalking()
    {
        // Past the first level, the player has already walked.
        if (!IsMainBattleMode && BattleLevel > 0)
            yield break;
        yield return Wait.Until(() => !IsBattleStop() && Choices.Current is null);
        if (BattleContents is BattleContents.Rune ? StageManager.RecordLesson($"{WalkLesson}_{BattleContents}") : !StageManager.HasLearned(WalkLesson))
            Panel?.ShowMoveHint();
        yield return Wait.Until(() => Player!.IsMoving);
        StageManager.RecordLesson(WalkLesson);
    }
}
