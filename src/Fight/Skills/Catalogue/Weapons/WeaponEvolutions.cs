namespace Quorvane;

// The last card of each weapon.

/// <summary>Every few weapon attacks, sends a ring of waves.</summary>
public sealed class Sword_Evolve() : WeaponWave("Sword_Evolve_Projectile", TargetFindType.Single_Radial);

/// <summary>Every few weapon attacks, fires a fan of bouncing arrows.</summary>
public sealed class Arrow_Evolve() : WeaponWave("ArrowEvolve_Projectile", TargetFindType.Single_Spread);

/// <summary>Keeps a ring of shields around its owner.</summary>
public sealed class Shield_Evolve : SkillController
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.Damage), new(GetSkillCount())];

    private SceneObject? _shieldEvolveObject;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner.IsDead || FindSkill<Shield>() is null)
            return;
        if (!_shieldEvolveObject.Exists())
            _shieldEvolveObject = Spawn("Shield_Evolve_SpinObject", Owner.Position, damage: 0);
        else if (!_shieldEvolveObject.IsActive)
            _shieldEvolveObject.IsActive = true;
    }
}

/// <summary>Keeps a swarm of daggers that hunt by themselves.</summary>
public sealed class Dagger_Evolve : SkillController
{
    private const float RingRadius = 3;
    private const float CheckInterval = 0.1f;

    private readonly List<Dagger_Evolve_Projectile> _projectiles = [];

    public override ShownValue[] ShownValues => [ShareOf(SkillName.Dagger), new(GetSkillCount())];

    /// <summary>The daggers already pierce and switch targets.</summary>
    public override bool IsChangedBy(StatType projectileStat) => projectileStat == StatType.Projectile_SkillCount_Flat && base.IsChangedBy(projectileStat);

    protected override void Activated() => StartRoutine(MaintainSwarm());

    private IEnumerator<Wait> MaintainSwarm()
    {
        while (FindSkill<Dagger>() is not null)
        {
            // Arena rounds clear the field.
            _projectiles.RemoveAll(static dagger => dagger.IsDestroyed);
            if (_projectiles.Count < GetSkillCount())
                AddDaggers(GetSkillCount());
            yield return Wait.Seconds(CheckInterval);
        }
    }

    private void AddDaggers(int desiredCount)
    {
        while (_projectiles.Count < desiredCount && Spawn("Dagger_Evolve_Projectile", Object.Position)?.Get<Dagger_Evolve_Projectile>() is { } dagger)
            _projectiles.Add(dagger);
        for (var i = 0; i < _projectiles.Count; i++)
            _projectiles[i].ReturnPos = Flat.Direction(i * 360f / _projectiles.Count) * RingRadius;
    }
}
