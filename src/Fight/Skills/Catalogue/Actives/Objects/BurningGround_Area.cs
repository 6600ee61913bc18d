namespace Quorvane.Skills;

/// <summary>Ground that glows for a moment before it burns; with <c>BurningGround_1</c> it burns at once.</summary>
public sealed class BurningGround_Area : AreaDotSkill
{
    private const float WarningTime = 0.5f;

    private readonly SpriteView _warning = SkillViews.OnGround("ring_Fire");
    private readonly SpriteView _embers = SkillViews.OnGround("embers_Fire");
    private readonly ParticleView _flames = SkillViews.Rising("burst_Fire", 12);

    protected override void InitSkillValues()
    {
        Object.Add(_warning);
        Object.Add(_embers);
        Object.Add(_flames);
    }

    protected override void Activated()
    {
        base.Activated();
        StartRoutine(Ignite());
    }

    private IEnumerator<Wait> Ignite()
    {
        if (FindSkill<BurningGround_1>() is null)
        {
            SetBurning(false);
            yield return Wait.Seconds(WarningTime);
        }
        FindSkill<BurningGround_2>()?.Burst(Object.Position);
        SetBurning(true);
    }

    private void SetBurning(bool isBurning)
    {
        IsSkillPreparing = _warning.Enabled = !isBurning;
        _embers.Enabled = _flames.Enabled = isBurning;
        SkillCollider?.Enabled = isBurning && !IsGridDetectionActive;
    }
}
