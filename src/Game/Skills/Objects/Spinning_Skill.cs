namespace Quorvane.Skills;

/// <summary>A hub that turns and carries a ring of pieces. Its speed counts in turns a second.</summary>
public abstract class Spinning_Skill : Skill
{
    private const float CountInterval = 0.1f;
    private const float GlidePerSpeed = 10;

    /// <summary>The radius of the ring, in the hub's own scale.</summary>
    public float distance;

    /// <summary>The pieces start at the centre and glide out to their places.</summary>
    public bool isScaleupSpinning;

    /// <summary>Of the pieces.</summary>
    public string assetName = "";

    /// <summary>The place of each piece on the ring, as the hub sees it.</summary>
    public readonly List<Vector3> projDestination = [];

    /// <summary>Made once and kept; those that are not needed are switched off.</summary>
    public readonly List<SceneObject> projectiles = [];

    private int _liveCount;

    /// <summary>Brings the number of live pieces to what the skill has now.</summary>
    public void UpdateProjectileCount(SkillController controller, int desiredCount)
    {
        EnsureProjectileCapacity(controller, desiredCount);
        if (desiredCount == _liveCount)
            return;
        for (var i = desiredCount; i < Math.Min(_liveCount, projectiles.Count); i++)
            projectiles[i].IsActive = false;
        for (var i = _liveCount; i < Math.Min(desiredCount, projectiles.Count); i++)
        {
            controller.SetupOwnedSpinningSkillObject(projectiles[i], new SkillShot(assetName, Object.Position, CurrentDamage) { Target = target, UniqueID = uniqueID });
            projectiles[i].IsActive = true;
        }
        _liveCount = desiredCount;
        SetProjectilePosition();
    }

    protected override void InitSkillValues() => isProjectileTypeSkill = false;

    protected override void Activated()
    {
        base.Activated();
        Object.LocalScale = new Vector3(skillSize);
        _liveCount = 0;
        StartRoutine(KeepCount());
    }

    protected override void FixedStep()
    {
        if (owner.isDead)
        {
            Object.IsActive = false;
            return;
        }
        if (isScaleupSpinning)
            GlideOut();
        base.FixedStep();
        Object.Yaw += speed * 360 * MovementDeltaTime;
        CheckObjectState();
    }

    protected override void Deactivated()
    {
        DisableProjectiles();
        base.Deactivated();
        if (IsInBattle && GetSkillController() is { } controller)
            controller.remainChannelingTime = 0;
    }

    /// <summary>The number may change at any time, with a level or a stat.</summary>
    private IEnumerator<Wait> KeepCount()
    {
        while (true)
        {
            if (GetSkillController() is { } controller)
                UpdateProjectileCount(controller, skillData.GetSkillCount(level, owner));
            yield return Wait.Seconds(CountInterval);
        }
    }

    private void EnsureProjectileCapacity(SkillController controller, int desiredCount)
    {
        while (projectiles.Count < desiredCount)
        {
            if (controller.CreateOwnedSpinningSkillObject(assetName, Object) is not { } piece)
            {
                Log.Error("[Skill] Failed to create spinning projectile : " + assetName);
                return;
            }
            projectiles.Add(piece);
            projDestination.Add(Vector3.Zero);
        }
    }

    private void SetProjectilePosition()
    {
        var count = Math.Min(_liveCount, projectiles.Count);
        for (var i = 0; i < count; i++)
        {
            var angle = 90 + 360f / count * i;
            projDestination[i] = Flat.Direction(angle + 90) * distance;
            projectiles[i].Yaw = angle;
            projectiles[i].LocalPosition = isScaleupSpinning ? Vector3.Zero : projDestination[i];
        }
    }

    private void GlideOut()
    {
        var way = speed * GlidePerSpeed * MovementDeltaTime;
        for (var i = 0; i < Math.Min(_liveCount, projectiles.Count); i++)
        {
            if (projectiles[i].IsActive)
                projectiles[i].LocalPosition = Flat.MoveTowards(projectiles[i].LocalPosition, projDestination[i], way);
        }
    }

    /// <summary>A hub whose pieces are all gone goes, too.</summary>
    private void CheckObjectState()
    {
        for (var i = 0; i < Math.Min(_liveCount, projectiles.Count); i++)
        {
            if (projectiles[i].IsActive)
                return;
        }
        if (_liveCount > 0)
            Object.IsActive = false;
    }

    private void DisableProjectiles()
    {
        foreach (var piece in projectiles)
            piece.IsActive = false;
        _liveCount = 0;
    }
}
