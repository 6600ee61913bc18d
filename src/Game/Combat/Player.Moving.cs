/*
 * Moves the hero by the direction in joystickDragDir and handles the touch of enemies. Keys,
 * joystick and the game's own steering through Walk share that direction, and the frame step calls
 * Move to act on it. ContactEnter is separate from walking: it decides whether a touch is blocked,
 * is a strike by a fixed object, or hurts the hero and pushes the enemy back.
 */
using Engine.Physics;

namespace Quorvane.Combat;

// Walking, and being touched by enemies.
public sealed partial class Player
{
    private const float PvpPace = 1.3f;

    public override void Move()
    {
        // While the hero can't move, it returns without calling Stand, so isMoving and the
        // animation stay as they were.
        if (Battle is not { moveMode: true } battle || isCC_StopMove)
            return;
        if (battle.battleContents == BattleContents.IdleStage || !IsPressedForMove)
        {
            Stand();
            return;
        }
        MoveInDirection(joystickDragDir, battle);
        if (battle.player == this)
            battle.Screen?.HideMoveHints();
    }

    /// <summary>Lets the game steer the hero as a player's keys would.</summary>
    public void Walk(Vector3 direction) => (joystickDragDir, isPressedKeyboardForMove) = (direction, true);

    public void StopWalking() => (joystickDragDir, isPressedKeyboardForMove) = (Vector3.Zero, false);

    protected override void ContactEnter(Collider other)
    {
        if (Battle is not { } battle || battle.battleContents == BattleContents.PVP || other.Object.Tag != BattleLayers.EnemyTag)
            return;
        if (other.Object.GetInParents<Character>() is not { isDead: false, isInit: true } enemy || enemy == this)
            return;
        // A blocked touch ends here: no damage, no push and no effects of other skills.
        if (GetSkillController(SkillName.EternalIce) is IContactBlocker wall && wall.TryBlockContact(enemy))
            return;
        // Fixed objects are neither pushed back nor deal touch damage; those that are contact
        // projectiles strike in their own way.
        if (enemy.CheckIsFixedObject())
        {
            (enemy as IContactProjectile)?.Strike(this);
            return;
        }
        // The damage carries the enemy's attack count from before the increase, so successive
        // touches have different numbers.
        Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, enemy.stats.GetStat(StatType.Attack), 0, enemy.attackCount++,
            true, enemy.Position, true));
        // Pushes along the line from the hero to the enemy, away from the hero.
        enemy.KnockBack(null, enemy.Position - Position, 1, true);
        (enemy as IContactAware)?.TouchedHero();
        GetSkillController(SkillName.Titan)?.Activate_PassiveEffect(enemy);
        enemy.GetSkillController(SkillName.Monster_Stealth)?.Activate_PassiveEffect();
    }

    private void Stand()
    {
        isMoving = false;
        // Leaves other states alone, so stopping doesn't cut off an attack.
        if (animator.State == "Run")
            animator.Trigger("Idle");
    }

    private void MoveInDirection(Vector3 direction, IBattle battle)
    {
        if (direction.LengthSquared() < 0.001f)
        {
            Stand();
            return;
        }
        isMoving = true;
        var pace = battle.battleContents == BattleContents.PVP ? stats.moveSpeed * PvpPace : stats.moveSpeed;
        var place = Position + direction * (pace * World.DeltaTime);
        // Co-op keeps the hero in its lane; other battles keep it in a round field.
        Object.Position = battle is ICoopBattle coop ? coop.ClampToLane(place) : KeepInField(place, battle.moveLimitRange);
        CurrentMoveDirection = direction;
        SetSide(direction);
        if (animator.State == "Idle")
            animator.Trigger("Run");
    }

    /// <summary>
    /// The field is a circle around the origin, made smaller by half the body's width. With a
    /// diameter of 20 and a width of 1 the edge is 9.5, so a place at distance 19 has X and Z
    /// halved; the height is kept.
    /// </summary>
    private Vector3 KeepInField(Vector3 place, float diameter)
    {
        var edge = (diameter - BodyWidth) / 2;
        var distance = Flat.OnGround(place).Length();
        return distance <= edge ? place : new Vector3(place.X * edge / distance, place.Y, place.Z * edge / distance);
    }
}
