namespace Quorvane.Combat;

// The approach to the hero: wobbling a little, avoiding others, faster from afar.
public partial class Monster
{
    private const float SpeedFactor = 0.7f;
    private const float LaneSpeedFactor = 3;
    private const float WobbleStrength = 0.4f;
    private const float WobblesPerSecond = 0.7f;
    private const float MaxMeleeSpeedBonus = 3;
    private const float NearDistanceFactor = 1.8f;
    private const float BerserkSpeedFactor = 4;
    private const float MinTurnOffset = 0.2f;

    /// <summary>Bonus to its speed, as a share. In some battles it grows until the monster touches the hero; see <see cref="GainSpeed"/>.</summary>
    public float MoveElapsedTime;

    /// <summary>It has come near the hero once, so it no longer runs to catch up.</summary>
    private bool _fastMoveEnd;

    public override void Move()
    {
        if (Battle is not { } battle || !Target.Exists())
            return;
        GainSpeed(battle);
        if (IsCCStopMove)
        {
            if (IsCCStopBehavior)
                StopAttack();
            Stand();
            return;
        }
        FaceTarget(Target);
        if (!IsAttackAnimation)
            Advance(battle, Target);
    }

    /// <summary>Whether the target's edge, or the obstacle that it has put in the way, is within a range.</summary>
    public bool CheckDistance(float range, Character target)
    {
        var attackPoint = target.Position;
        if (TryGetRangedAttackPoint(target, Position, out var obstacle))
            attackPoint = obstacle;
        else
            range += target.BodyWidth / 2;
        return Vector3.DistanceSquared(Position, attackPoint) < range * range;
    }

    /// <summary>Called while nothing holds it: shoots if in range, else moves closer.</summary>
    protected virtual void Advance(IBattle battle, Character target)
    {
        if (AttackType != MonsterAttackType.Range || !CheckDistance(AttackRange, target))
        {
            Moving(battle, target);
            return;
        }
        Stand();
        Attack();
    }

    /// <summary>Rushes straight at the target, at a multiple of its speed.</summary>
    protected void Dash(Character target, float speedFactor) => Walk(Normalized(target.Position - Position), Stats.MoveSpeed * speedFactor);

    /// <summary>Faces the target even while a crowd pushes it elsewhere. Right above or below the target it doesn't turn, or it would flicker.</summary>
    private void FaceTarget(Character target)
    {
        var offset = target.Position - Position;
        if (MathF.Abs(offset.X) > MinTurnOffset)
            SetSide(offset);
    }

    /// <summary>Moves in a direction; speed is in units a second.</summary>
    private void Walk(Vector3 direction, float speed)
    {
        Object.Position += direction * (speed * World.DeltaTime);
        CurrentMoveDirection = direction;
        if (IsMoving)
            return;
        IsMoving = true;
        Animator.Play(Motion.Walk);
    }

    private static Vector3 Normalized(Vector3 vector)
    {
        var length = vector.Length();
        return length > 0.00001f ? vector / length : Vector3.Zero;
    }

    /// <summary>Whether the target's ice wall is in the way, and where a shot meets it.</summary>
    private bool TryGetRangedAttackPoint(Character target, Vector3 origin, out Vector3 point)
    {
        point = default;
        return AttackType == MonsterAttackType.Range && target.SkillsOfType<IBlocksShots>() is [var wall, ..] && wall.TryGetAttackPoint(origin, out point);
    }

    private void Moving(IBattle battle, Character target)
    {
        if (battle.BattleContents == BattleContents.CoOp)
        {
            if (Get<IMoveGuide>()?.GetMoveTarget() is { } waypoint)
            {
                SetSide(waypoint - Position);
                Walk(Flat.OnGround(Normalized(waypoint - Position)), Stats.MoveSpeed * LaneSpeedFactor);
            }
            return;
        }
        var direction = Wobble(Flat.OnGround(Normalized(target.Position - Position)));
        if (Type != CharacterType.Monster_Boss && CalcCrowdSeparation(battle) is var push && push.LengthSquared() > 0.0001f)
            direction = Normalized(direction + push);
        Walk(direction, (MoveElapsedTime + 1) * Stats.MoveSpeed * AdjustMonsterSpeedByWaveLevel(battle) * SpeedFactor);
    }

    private Vector3 Wobble(Vector3 direction)
    {
        var side = WobbleStrength * SmoothNoise.At(Object.Id, (float)(World.Time * WobblesPerSecond));
        return Normalized(direction + new Vector3(direction.Z, 0, -direction.X) * side);
    }

    private void GainSpeed(IBattle battle)
    {
        if (!battle.MoveMode)
            return;
        if (battle.BattleContents == BattleContents.Mine)
            MoveElapsedTime += World.DeltaTime * 0.02f;
        else if (battle.IsMainBattleMode && IsEliteMonster && AttackType == MonsterAttackType.Melee && MoveElapsedTime < MaxMeleeSpeedBonus)
            MoveElapsedTime += World.DeltaTime * 0.1f;
    }

    private float AdjustMonsterSpeedByWaveLevel(IBattle battle)
    {
        var wave = battle.BattleWaveLevel;
        var isMain = battle.IsMainBattleMode;
        if (!isMain && battle.BattleContents != BattleContents.IdleStage)
            return Math.Min(2 * MathF.Pow(1.04f, Math.Max(wave - 10, 0)), 5);
        var speed = ((int)(wave / 4.75f) * 0.25f + 0.8f) * SpeedFactor * (battle.IsBerserkMode ? BerserkSpeedFactor : 1);
        return _fastMoveEnd ? speed : speed * CatchUpFactor(battle, isMain);
    }

    /// <summary>Up to 30 times as fast, slowing towards the hero, and never again once near him.</summary>
    private float CatchUpFactor(IBattle battle, bool isMain)
    {
        var nearDistance = battle.SpawnDistance * NearDistanceFactor;
        var distance = battle.Player is { } hero ? Vector3.Distance(Position, hero.Position) : 0;
        if (distance < nearDistance || !isMain)
        {
            _fastMoveEnd = true;
            return 1;
        }
        var closeness = 1 - Math.Clamp((distance - nearDistance) / nearDistance, 0, 1);
        return 1 + 29 * (1 - closeness * closeness * closeness);
    }

    private void ResetMoving()
    {
        (_fastMoveEnd, MoveElapsedTime) = (false, 0);
        _lastSeparationForce = default;
    }
}
