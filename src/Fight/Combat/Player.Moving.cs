using Engine.Physics;

namespace Quorvane.Combat;

// Walking, turning, and being touched by enemies.
public sealed partial class Player
{
    /// <summary>Seconds that an enemy is pushed after touching the hero.</summary>
    public const float TouchPushTime = 1;

    private const float PvpSpeedFactor = 1.3f;
    private const float TurnInterval = 0.5f;

    private float _turnCooldown;

    public override void Move()
    {
        if (Battle is not { MoveMode: true } battle || battle.BattleContents == BattleContents.IdleStage || IsCCStopMove || !IsPressedForMove)
        {
            Stand();
            return;
        }
        MoveInDirection(JoystickDragDir, battle);
        if (IsMoving && battle.Player == this)
            battle.Screen?.HideMoveHints();
    }

    /// <summary>Lets the game steer the hero as a player's keys would.</summary>
    public void Walk(Vector3 direction) => (JoystickDragDir, IsPressedKeyboardForMove) = (direction, true);

    public void StopWalking() => (JoystickDragDir, IsPressedKeyboardForMove) = (Vector3.Zero, false);

    protected override void ContactEnter(Collider other)
    {
        if (Battle is not { } battle || battle.BattleContents == BattleContents.PVP || other.Object.Tag != BattleLayers.EnemyTag)
            return;
        if (other.Object.GetInParents<Character>() is not { IsDead: false, IsInit: true } enemy || enemy == this)
            return;
        foreach (var skill in SkillsOfType<IBlocksContact>())
        {
            if (skill.TryBlockContact(enemy))
                return;
        }
        if (enemy.CheckIsFixedObject())
        {
            (enemy as MonsterProjectile)?.Strike(this);
            return;
        }
        Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, enemy.Stats.GetStat(StatType.Attack), 0, enemy.GetSkillUniqueId(),
            true, enemy.Position, true));
        enemy.KnockBack(null, enemy.Position - Position, TouchPushTime, true);
        Touch(enemy);
        enemy.Touch(this);
    }

    /// <summary>Where he can walk, or he would jump back with his first step after a push.</summary>
    protected override Vector3 ClampToField(Vector3 position)
    {
        if (Battle is ICoopBattle coop)
            return coop.ClampToLane(position);
        var maxDistance = (Battle!.MoveLimitRange - BodyWidth) / 2;
        var distance = Flat.OnGround(position).Length();
        return distance <= maxDistance ? position : new Vector3(position.X * maxDistance / distance, position.Y, position.Z * maxDistance / distance);
    }

    private void MoveInDirection(Vector3 direction, IBattle battle)
    {
        if (direction.LengthSquared() < 0.001f)
        {
            Stand();
            return;
        }
        IsMoving = true;
        var speed = battle.BattleContents == BattleContents.PVP ? Stats.MoveSpeed * PvpSpeedFactor : Stats.MoveSpeed;
        Object.Position = ClampToField(Position + direction * (speed * World.DeltaTime));
        CurrentMoveDirection = direction;
        if (Animator.Motion == Motion.Idle)
            Animator.Play(Motion.Walk);
    }

    /// <summary>
    /// Turns at once to where the player points. By himself, he faces his target, or his path when no enemy is left, and turns only
    /// now and then: between enemies that come and fall fast, he would twitch.
    /// </summary>
    private void Turn(float seconds)
    {
        _turnCooldown -= seconds;
        var isPointing = IsPressedJoystick || AimedTarget is not null;
        if (IsCCStopBehavior || _turnCooldown > 0 && !isPointing)
            return;
        var hasTarget = isPointing ? AimedTarget is not null : Target.Exists() && (!Target.IsDead || Enemies.Exists(static enemy => !enemy.IsDead));
        var direction = hasTarget ? Target!.Position - Position : JoystickDragDir;
        if (direction.LengthSquared() < 0.001f || direction.X > 0 == Animator.IsMirrored)
            return;
        SetSide(direction);
        _turnCooldown = TurnInterval;
    }
}
