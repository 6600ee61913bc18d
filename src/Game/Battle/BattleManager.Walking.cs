namespace Quorvane.Battle;

// The hero's first steps where the player steers him.
public abstract partial class BattleManager
{
    private const float RunUpSpeed = 15;
    private const string Walking = "Walk";

    /// <summary>Lets the hero run to where his weapon reaches somebody.</summary>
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

    /// <summary>Tells the player how to walk, unless he has done so before. The rune dungeon also says once what for.</summary>
    protected IEnumerator<Wait> TeachWalking()
    {
        // Whoever has got further in a dungeon has walked there.
        if (!IsMainBattleMode && BattleLevel > 0)
            yield break;
        yield return Wait.Until(() => !IsBattleStop() && Choices.Current is null);
        if (BattleContents is BattleContents.Rune ? StageManager.Teach($"{Walking}_{BattleContents}") : !StageManager.HasLearnt(Walking))
            Panel?.ShowMoveHint();
        yield return Wait.Until(() => Player!.IsMoving);
        StageManager.Teach(Walking);
    }
}
