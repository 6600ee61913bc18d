namespace Quorvane.Battle;

// The hero's first steps where the player steers him.
public abstract partial class BattleManager
{
    private const float RunUpSpeed = 15;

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

    /// <summary>Tells the player once in each content that he can walk there.</summary>
    protected IEnumerator<Wait> TeachWalking()
    {
        if (BattleLevel > 0)
            yield break;
        yield return Wait.Until(() => !IsBattleStop() && Choices.Current is null);
        if (StageManager.Teach("Walk_" + BattleContents))
            Panel?.ShowMoveHint();
    }
}
