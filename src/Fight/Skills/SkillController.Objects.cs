namespace Quorvane.Skills;

// The objects that a skill spawns. It keeps them, and reuses them once they are inactive.
public abstract partial class SkillController
{
    private readonly Dictionary<string, SkillObjectPool> _skillObjects = [];

    /// <summary>Sets up an object and activates it unless told otherwise.</summary>
    public virtual SceneObject? CreateSkillObject(SkillShot shot)
    {
        if (GetMyObjectPoolItem(shot.ProjectileName) is not { } skillObject)
            return null;
        SetupOwnedSpinningSkillObject(skillObject, shot);
        if (shot.IsActive)
            skillObject.IsActive = true;
        return skillObject;
    }

    /// <summary>An object that stays attached; its skill sets it up and activates it for every use.</summary>
    public SceneObject? CreateOwnedSpinningSkillObject(string projectileName, SceneObject parent)
    {
        var skillObject = SkillObjectTemplates.Instance.Create(World, projectileName);
        skillObject?.SetParent(parent, keepWorldPosition: false);
        return skillObject;
    }

    /// <summary>Prepares any object of the skill for its next use; the caller activates it.</summary>
    public void SetupOwnedSpinningSkillObject(SceneObject projectile, SkillShot shot)
    {
        if (shot.Target.Exists())
            LatestTargetPos = shot.Target.Object.Position;
        LatestAttackDir = shot.Angle;
        (projectile.Position, projectile.Yaw, projectile.LocalScale) = (shot.StartPos, shot.Angle, Vector3.One);
        var skill = projectile.Get<Skill>()!;
        var hit = new DamageInfo(
            Owner, SkillData.SkillKey, SkillData.SkillAttribute, shot.Damage, skill.IsNotCritical ? 0 : CalcCritical(), shot.UniqueId,
            shot.IsSkillEffectActivate, shot.StartPos, SkillData.IsWeaponLine, shot.AttackType);
        skill.SetSkill(Owner, hit, shot.Target, SkillData, shot.UniqueId);
        skill.SetEmissionSource(shot.ArrowSource);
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
        if (pool.FindInactive() is { } reusable)
            return reusable;
        var skillObject = SkillObjectTemplates.Instance.Create(World, assetName);
        if (skillObject is not null)
            pool.Add(skillObject);
        return skillObject;
    }
}
