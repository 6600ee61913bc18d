namespace Quorvane.Skills;

// The objects that a skill spawns. It keeps them, and reuses them once they are inactive.
public abstract partial class SkillController
{
    private readonly Dictionary<string, SkillObjectPool> _skillObjects = [];

    /// <summary>Sets up an object and activates it unless told otherwise.</summary>
    public virtual SceneObject? CreateSkillObject(SkillShot shot)
    {
        if (shot.Target.Exists())
            LatestTargetPos = shot.Target.Object.Position;
        LatestAttackDir = shot.Angle;
        if (GetMyObjectPoolItem(shot.ProjectileName) is not { } created)
            return null;
        (created.Position, created.Yaw, created.LocalScale) = (shot.StartPos, shot.Angle, Vector3.One);
        SetUp(created, shot);
        if (shot.IsActive)
            created.IsActive = true;
        return created;
    }

    /// <summary>An object that stays attached; its skill sets it up and activates it for every use.</summary>
    public SceneObject? CreateOwnedSpinningSkillObject(string projectileName, SceneObject parent)
    {
        var created = SkillObjectTemplates.Instance.Create(World, projectileName);
        created?.SetParent(parent, keepWorldPlace: false);
        return created;
    }

    public void SetupOwnedSpinningSkillObject(SceneObject projectile, SkillShot shot)
    {
        if (shot.Target.Exists())
            LatestTargetPos = shot.Target.Object.Position;
        LatestAttackDir = shot.Angle;
        (projectile.Position, projectile.Yaw, projectile.LocalScale) = (shot.StartPos, shot.Angle, Vector3.One);
        SetUp(projectile, shot);
    }

    public IEnumerable<SceneObject> EnumerateAllSkillObjects()
    {
        foreach (var pool in _skillObjects.Values)
        {
            foreach (var pooled in pool.Objects)
                yield return pooled;
        }
    }

    public void DestroyAllPooledSkillObjects()
    {
        foreach (var pool in _skillObjects.Values)
            pool.Destroy();
        _skillObjects.Clear();
    }

    /// <summary>An inactive object of this skill, or a new one if all are in use.</summary>
    protected SceneObject? GetMyObjectPoolItem(string assetName)
    {
        if (!_skillObjects.TryGetValue(assetName, out var pool))
            _skillObjects[assetName] = pool = new SkillObjectPool();
        if (pool.TakeFree() is { } free)
            return free;
        var created = SkillObjectTemplates.Instance.Create(World, assetName);
        if (created is not null)
            pool.Add(created);
        return created;
    }

    private void SetUp(SceneObject created, in SkillShot shot)
    {
        var skill = created.Get<Skill>()!;
        var packet = new DamageInfo(
            Owner, SkillData.SkillKey, SkillData.SkillAttribute, shot.Damage, skill.IsNotCritical ? 0 : CalcCritical(), shot.UniqueId,
            shot.IsSkillEffectActivate, shot.StartPos, SkillData.IsWeaponLine, shot.AttackType);
        skill.SetSkill(Owner, packet, shot.Target, SkillData, shot.UniqueId);
        skill.SetEmissionSource(shot.ArrowSource);
    }
}
