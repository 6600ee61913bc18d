using Quorvane.Ui;

namespace Quorvane.Combat;

// One attack: a wind-up, then a shot or a blow.
public partial class Monster
{
    private const float ProjectileSpeed = 10;

    private float _attackTimer;
    private float _windUp;
    private Character? _attacked;

    /// <summary>An attack holds the monster in place.</summary>
    public bool isAttackAnimation { get; protected set; }

    public override void Attack()
    {
        if (isDead || isCC_StopBehaviour || isAttackAnimation || _attackTimer < attackSpeed || !target.Exists())
            return;
        (_attacked, isAttackAnimation, _attackTimer) = (target, true, 0);
        _windUp = stats.GetStat(StatType.AttackDelay).ToFloat() / animator.AttackSpeed;
        SetAttackCooltime();
        animator.Trigger("Attack");
        TickAttack();
    }

    /// <summary>The packet of the monster's own hits.</summary>
    protected DamageInfo MakeHit() => new(
        this, SkillName.None, monsterAttackAttribute, stats.GetStat(StatType.Attack), 0, attackCount++, true, Position, true);

    protected void StopAttack() => (_attacked, isAttackAnimation) = (null, false);

    private void SetAttackCooltime() => attackSpeed = stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat() * SecondsPerAttackSpeed;

    private void TickAttack()
    {
        if (_attacked is null)
            return;
        if (isCC_StopBehaviour)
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
        if (attackType == MonsterAttackType.Range)
            Shoot(attacked);
        else if (CheckDistance(attackRange, attacked))
            attacked.Damaged(MakeHit());
    }

    private void Shoot(Character attacked)
    {
        if (ObjectPoolManager.Instance.GetObject(PoolType.IngamePool, ((MonsterKey)key).GetMonsterProjectile()) is not { } shot)
            return;
        shot.Position = hitPos.Position;
        shot.Forward = TryGetRangedAttackPoint(attacked, shot.Position, out var obstacle)
            && Vector3.DistanceSquared(obstacle, shot.Position) > 0.0001f
                ? obstacle - shot.Position
                : attacked.Position - Position;
        shot.Get<Monster_Projectile>()!.SetData(this, MakeHit(), ProjectileSpeed, 0);
        shot.IsActive = true;
    }
}
