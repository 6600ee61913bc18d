namespace Quorvane.Battle;

// Walking: the run into a fight, and the tutorial.
public abstract partial class BattleManager
{
    private const float RunUpSpeed = 15;
    private const string Walking = "Walk";

    /// <summary>Runs the hero to where his weapon reaches enemies.</summary>
    protected IEnumerator<Wait> RunUp(Player hero, Vector3 goal)
    {
        hero.Animator.Play(Motion.Walk);
        while (hero.Position != goal && !hero.IsMoving)
        {
            yield return Wait.Frame;
            hero.Object.Position = Flat.MoveTowards(hero.Position, goal, RunUpSpeed * World.DeltaTime);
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
        if (BattleContents is BattleContents.Rune ? StageManager.Teach($"{Walking}_{BattleContents}") : !StageManager.HasLearnt(Walking))
            Panel?.ShowMoveHint();
        yield return Wait.Until(() => Player!.IsMoving);
        StageManager.Teach(Walking);
    }
}
