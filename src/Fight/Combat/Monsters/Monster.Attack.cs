namespace Quorvane.Combat;

// One attack: a wind-up, then a shot or a blow.
public partial class Monster
{
    private const float ProjectileSpeed = 10;

    private float _usualPause;
    private float _attackTimer;
    private float _windUp;
    private Character? _attacked;

    /// <summary>An attack holds the monster in place.</summary>
    public bool IsAttackAnimation { get; protected set; }

    public override void Attack()
    {
        if (IsDead || IsCCStopBehaviour || IsAttackAnimation || _attackTimer < AttackPause || !Target.Exists())
            return;
        (_attacked, IsAttackAnimation, _attackTimer) = (Target, true, 0);
        _windUp = Stats.GetStat(StatType.AttackDelay).ToFloat() / Animator.AttackSpeed;
        SetAttackPause();
        Animator.Play(Motion.Strike);
        Owned<Monster_Stealth>()?.Reveal();
        TickAttack();
    }

    /// <summary>The damage of the monster's own hits.</summary>
    protected DamageInfo MakeHit() => new(
        this, SkillName.None, MonsterAttackAttribute, Stats.GetStat(StatType.Attack), 0, GetSkillUniqueId(), true, Position, true);

    protected void StopAttack() => (_attacked, IsAttackAnimation) = (null, false);

    private void SetAttackPause() => AttackPause = _usualPause / (1 + Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat());

    private void TickAttack()
    {
        if (_attacked is null)
            return;
        if (IsCCStopBehaviour)
        {
            StopAttack();
            return;
        }
        if (_windUp > 0)
        {
            _windUp -= World.DeltaTime;
            return;
        }
        var attacked = _attacked;
        StopAttack();
        if (!attacked.Exists())
            return;
        if (AttackType == MonsterAttackType.Range)
        {
            Battle?.Sound?.PlaySound(SFXType.dungeon_goblin_range_attack);
            Shoot(attacked);
        }
        else if (CheckDistance(AttackRange, attacked))
        {
            Battle?.Sound?.PlaySound(IsEliteMonster ? SFXType.boss_w1c4_attack_01 : SFXType.dungeon_goblin_melee_attack);
            attacked.Damaged(MakeHit());
        }
    }

    private void Shoot(Character attacked)
    {
        if (ObjectPoolManager.Instance.GetObject(((MonsterKey)Key).GetMonsterProjectile()) is not { } shot)
            return;
        shot.Position = HitPos.Position;
        shot.Forward = TryGetRangedAttackPoint(attacked, shot.Position, out var obstacle)
            && Vector3.DistanceSquared(obstacle, shot.Position) > 0.0001f
                ? obstacle - shot.Position
                : attacked.Position - Position;
        shot.Get<MonsterProjectile>()!.SetData(this, MakeHit(), ProjectileSpeed, 0);
        shot.IsActive = true;
    }
}
