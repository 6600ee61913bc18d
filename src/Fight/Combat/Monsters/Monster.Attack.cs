namespace Quorvane.Combat;

// One attack: a wind-up, then a shot or a blow.
public partial class Monster
{
    private const float ProjectileSpeed = 10;

    private float _baseAttackPause;
    private float _attackTimer;
    private float _remainingWindUp;
    private Character? _attackTarget;

    /// <summary>An attack holds the monster in place.</summary>
    public bool IsAttackAnimation { get; protected set; }

    public override void Attack()
    {
        if (IsDead || IsCCStopBehavior || IsAttackAnimation || _attackTimer < AttackPause || !Target.Exists())
            return;
        (_attackTarget, IsAttackAnimation, _attackTimer) = (Target, true, 0);
        _remainingWindUp = Stats.GetStat(StatType.AttackDelay).ToFloat() / Animator.AttackSpeed;
        SetAttackPause();
        Animator.Play(Motion.Strike);
        FindSkill<Monster_Stealth>()?.Reveal();
        TickAttack();
    }

    /// <summary>The damage of the monster's own hits.</summary>
    protected DamageInfo CreateHit() => new(
        this, SkillName.None, MonsterAttackAttribute, Stats.GetStat(StatType.Attack), 0, GetSkillUniqueId(), true, Position, true);

    protected void StopAttack() => (_attackTarget, IsAttackAnimation) = (null, false);

    private void SetAttackPause() => AttackPause = _baseAttackPause / (1 + Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat());

    private void TickAttack()
    {
        if (_attackTarget is null)
            return;
        if (IsCCStopBehavior)
        {
            StopAttack();
            return;
        }
        if (_remainingWindUp > 0)
        {
            _remainingWindUp -= World.DeltaTime;
            return;
        }
        var target = _attackTarget;
        StopAttack();
        if (!target.Exists())
            return;
        if (AttackType == MonsterAttackType.Range)
        {
            Battle?.Sound?.PlaySound(SFXType.dungeon_goblin_range_attack);
            Shoot(target);
        }
        else if (CheckDistance(AttackRange, target))
        {
            Battle?.Sound?.PlaySound(IsEliteMonster ? SFXType.boss_w1c4_attack_01 : SFXType.dungeon_goblin_melee_attack);
            target.Damaged(CreateHit());
        }
    }

    private void Shoot(Character target)
    {
        if (ObjectPoolManager.Instance.GetObject(((MonsterKey)Key).GetMonsterProjectile()) is not { } shot)
            return;
        shot.Position = HitPos.Position;
        shot.Forward = TryGetRangedAttackPoint(target, shot.Position, out var obstacle)
            && Vector3.DistanceSquared(obstacle, shot.Position) > 0.0001f
                ? obstacle - shot.Position
                : target.Position - Position;
        shot.Get<MonsterProjectile>()!.SetData(this, CreateHit(), ProjectileSpeed, 0);
        shot.IsActive = true;
    }
}
