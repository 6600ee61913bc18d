namespace Quorvane;

/// <summary>Where a firebolt lands, smaller ones fly at other enemies.</summary>
public sealed class Firebolt_1 : SkillController
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Firebolt), new(GetSkillCount())];

    public void ActivateSplit(Vector3 landingPos, Character? target)
    {
        if (Battle is not { } battle || GetParentSkillController() is null)
            return;
        var damage = GetParentDamage();
        var uniqueId = Owner.GetSkillUniqueId();
        foreach (var enemy in battle.EnemyFinder.FindRandomEnemies(Owner.Opponents, landingPos, GetSkillRange(), GetSkillCount(), target))
            Launch(landingPos, enemy, damage, uniqueId);
    }

    private void Launch(Vector3 startPos, Character enemy, BigNumber damage, int uniqueId)
    {
        var shot = new SkillShot("FireCluster_Projectile", startPos, damage)
        {
            Target = enemy,
            Angle = SkillManager.CalculateBaseAngle(startPos, enemy.Position),
            UniqueId = uniqueId,
        };
        if (CreateSkillObject(shot)?.Get<ParabolaProjectile>() is not { } missile)
            return;
        missile.IsGuidedProjectile = true;
        missile.SetParabolaValue(startPos, enemy.Position, enemy, World.Random.Range(5f, 7f), 0, true, false);
    }
}

/// <summary>Each ricochet shortens the firebolt cooldown, once for all bolts of a cast.</summary>
public sealed class Firebolt_2() : PassiveSubSkill(StatType.Projectile_RicochetCount)
{
    private const float TrackLifetime = 10;

    private readonly Dictionary<int, (int Ricochets, double ExpiresAt)> _casts = [];

    /// <param name="damageId">Shared by all objects of a cast.</param>
    /// <param name="ricochetIndex">Counted from 1.</param>
    public void ReduceCoolDown(int damageId, int ricochetIndex)
    {
        foreach (var (cast, track) in _casts)
        {
            if (World.Time >= track.ExpiresAt)
                _casts.Remove(cast);
        }
        if (GetParentSkillController() is not { } bolt
            || _casts.TryGetValue(damageId, out var latest) && latest.Ricochets >= ricochetIndex)
            return;
        _casts[damageId] = (ricochetIndex, World.Time + TrackLifetime);
        bolt.SetRemainCooltime(bolt.RemainCooltime * (1 - OwnStat(StatType.Skill_AttackSpeed)));
    }
}
