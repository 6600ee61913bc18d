namespace Quorvane.Skills;

/// <summary>A hub that spins a ring of projectiles. Its speed is in turns per second.</summary>
public abstract class SpinningSkill : Skill
{
    private const float CountInterval = 0.1f;
    private const float GlidePerSpeed = 10;

    /// <summary>The radius of the ring, in the hub's own scale.</summary>
    public float Distance;

    /// <summary>The projectiles start at the center and glide out to their positions.</summary>
    public bool IsScaleUpSpinning;

    /// <summary>Asset name of the projectiles.</summary>
    public string AssetName = "";

    /// <summary>Each projectile's position on the ring, in local space.</summary>
    public readonly List<Vector3> ProjDestination = [];

    /// <summary>Made once and kept; those that are not needed are switched off.</summary>
    public readonly List<SceneObject> Projectiles = [];

    private int _liveCount;

    /// <summary>Activates or deactivates projectiles to match the count.</summary>
    public void UpdateProjectileCount(SkillController controller, int desiredCount)
    {
        EnsureProjectileCapacity(controller, desiredCount);
        if (desiredCount == _liveCount)
            return;
        for (var i = desiredCount; i < Math.Min(_liveCount, Projectiles.Count); i++)
            Projectiles[i].IsActive = false;
        for (var i = _liveCount; i < Math.Min(desiredCount, Projectiles.Count); i++)
        {
            controller.SetupOwnedSpinningSkillObject(Projectiles[i],
                new SkillShot(AssetName, Object.Position, CurrentDamage) { Target = Target, UniqueId = UniqueId });
            Projectiles[i].IsActive = true;
        }
        _liveCount = desiredCount;
        SetProjectilePosition();
    }

    protected override void Wake()
    {
        base.Wake();
        // Only what it spins is a projectile.
        IsProjectileTypeSkill = false;
    }

    protected override void Activated()
    {
        base.Activated();
        Object.LocalScale = new Vector3(SkillSize);
        _liveCount = 0;
        StartRoutine(UpdateCountAtIntervals());
    }

    protected override void FixedStep()
    {
        if (Owner.IsDead)
        {
            Object.IsActive = false;
            return;
        }
        if (IsScaleUpSpinning)
            GlideOut();
        base.FixedStep();
        Object.Yaw += Speed * 360 * MovementDeltaTime;
        CheckObjectState();
    }

    protected override void Deactivated()
    {
        DisableProjectiles();
        base.Deactivated();
        if (IsInBattle && GetSkillController() is { } controller)
            controller.RemainChannelingTime = 0;
    }

    /// <summary>The number may change at any time, with a level or a stat.</summary>
    private IEnumerator<Wait> UpdateCountAtIntervals()
    {
        while (true)
        {
            if (GetSkillController() is { } controller)
                UpdateProjectileCount(controller, SkillData.GetSkillCount(Level, Owner));
            yield return Wait.Seconds(CountInterval);
        }
    }

    private void EnsureProjectileCapacity(SkillController controller, int desiredCount)
    {
        while (Projectiles.Count < desiredCount)
        {
            if (controller.CreateOwnedSpinningSkillObject(AssetName, Object) is not { } projectile)
            {
                Log.Error("[Skill] Failed to create spinning projectile : " + AssetName);
                return;
            }
            Projectiles.Add(projectile);
            ProjDestination.Add(Vector3.Zero);
        }
    }

    private void SetProjectilePosition()
    {
        var count = Math.Min(_liveCount, Projectiles.Count);
        for (var i = 0; i < count; i++)
        {
            var angle = 90 + 360f / count * i;
            ProjDestination[i] = Flat.Direction(angle + 90) * Distance;
            Projectiles[i].Yaw = angle;
            Projectiles[i].LocalPosition = IsScaleUpSpinning ? Vector3.Zero : ProjDestination[i];
        }
    }

    private void GlideOut()
    {
        var step = Speed * GlidePerSpeed * MovementDeltaTime;
        for (var i = 0; i < Math.Min(_liveCount, Projectiles.Count); i++)
        {
            if (Projectiles[i].IsActive)
                Projectiles[i].LocalPosition = Flat.MoveTowards(Projectiles[i].LocalPosition, ProjDestination[i], step);
        }
    }

    /// <summary>The hub ends once all projectiles are gone.</summary>
    private void CheckObjectState()
    {
        if (_liveCount > 0 && !Projectiles.Exists(static projectile => projectile.IsActive))
            Object.IsActive = false;
    }

    private void DisableProjectiles()
    {
        foreach (var projectile in Projectiles)
            projectile.IsActive = false;
        _liveCount = 0;
    }
}
