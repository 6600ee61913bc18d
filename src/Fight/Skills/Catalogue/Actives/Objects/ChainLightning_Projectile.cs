namespace Quorvane.Skills;

/// <summary>Leaps from its owner to an enemy, then on to the nearest one not yet struck.</summary>
public sealed class ChainLightning_Projectile : LinkedProjectile
{
    private const float ChainInterval = 0.06f;
    private const float ChainRange = 20;
    private const float Afterglow = 0.2f;
    private const string HitFxName = "Chainlightning_Hit";

    private readonly List<Character> _struck = [];
    private readonly List<Vector3> _hitPoints = [];
    private BeamView? _beam;

    protected override SFXType? StartSound => SFXType.Zeus;

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsInfinityDuration = true;
    }

    protected override void Activated()
    {
        _beam ??= Get<BeamView>();
        base.Activated();
        StartRoutine(Chain());
    }

    /// <summary>The chain picks its own targets, so the base class mustn't retarget it.</summary>
    protected override void FixedStep() { }

    private IEnumerator<Wait> Chain()
    {
        _struck.Clear();
        _hitPoints.Clear();
        LeapTo(Owner.HitPos.Position);
        var returnSkill = FindSkill<ChainLightning_2>();
        var damage = SkillData.GetSkillDamage(Owner, Level, 0);
        var criticalTier = GetSkillController()?.CalcCritical() ?? 0;
        var hitCount = 0;
        for (var link = 0; link < RicochetCount; link++)
        {
            var nextTarget = link == 0 && Target is not null ? Target : FindNextTarget();
            if (nextTarget is not null)
            {
                _struck.Add(nextTarget);
                LeapTo(nextTarget.HitPos.Position);
                if (Strike(nextTarget, damage * (1 + (returnSkill?.Value ?? 0) * hitCount), criticalTier))
                    hitCount++;
            }
            else if (returnSkill is null || !ReturnToOwner())
            {
                break;
            }
            yield return Wait.Seconds(ChainInterval);
        }
        yield return Wait.Seconds(Afterglow);
        InactiveSkillObject(true);
    }

    private Character? FindNextTarget() =>
        Owner.Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, _hitPoints[^1], ChainRange, excludeTargets: _struck);

    /// <summary>Once back, it may strike the same enemies again.</summary>
    private bool ReturnToOwner()
    {
        var distance = Vector3.Distance(_hitPoints[^1], Owner.HitPos.Position);
        if (distance is < 1e-5f or > ChainRange)
            return false;
        LeapTo(Owner.HitPos.Position);
        _struck.Clear();
        return true;
    }

    private bool Strike(Character enemy, BigNumber damage, int criticalTier)
    {
        if (!enemy.IsAlive())
            return false;
        enemy.Damaged(new DamageInfo(
            Owner, SkillData.SkillKey, SkillData.SkillAttribute, damage, criticalTier, Owner.GetSkillUniqueId(), true, Owner.Position, false));
        SkillVisuals.Show(HitFxName, enemy.HitPos.Position);
        return true;
    }

    private void LeapTo(Vector3 point)
    {
        _hitPoints.Add(point);
        _beam?.SetPoints(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_hitPoints));
    }
}
