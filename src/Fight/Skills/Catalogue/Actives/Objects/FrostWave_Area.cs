namespace Quorvane.Skills;

/// <summary>Charges for a while, then releases a wave of frost outwards.</summary>
public sealed class FrostWave_Area : AoeSkill
{
    private const float GrowTime = 0.5f;

    private readonly SpriteView _chargeRing = SkillViews.OnGround("ring_Ice");
    private readonly SpriteView _wave = SkillViews.OnGround("frost_Ice");

    protected override SFXType? StartSound => SFXType.Blizzard_Hit;

    protected override void InitSkillValues()
    {
        IsInfinityDuration = true;
        Object.Add(_chargeRing);
        Object.Add(_wave);
    }

    protected override void Activated()
    {
        base.Activated();
        SetHitDetectionActive(false);
        var prepareTime = OwnStat(StatType.CastTime_Flat);
        InactiveTime = prepareTime + GrowTime;
        StartRoutine(Burst(prepareTime, Object.LocalScale));
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        FindSkill<FrostWave_1>()?.ApplyChill(target);
        FindSkill<FrostWave_2>()?.ApplyRoot(target);
    }

    /// <summary>Grows from half to full size with an ease-out.</summary>
    private IEnumerator<Wait> Burst(float prepareTime, Vector3 fullSize)
    {
        (_chargeRing.Enabled, _wave.Enabled) = (true, false);
        if (prepareTime > 0)
            yield return Wait.Seconds(prepareTime);
        (_chargeRing.Enabled, _wave.Enabled) = (false, true);
        SetHitDetectionActive(true);
        for (var elapsed = 0f; elapsed < GrowTime; elapsed += World.DeltaTime)
        {
            Object.LocalScale = fullSize * (1 - MathF.Pow(1 - elapsed / GrowTime, 3) / 2);
            yield return Wait.Frame;
        }
        Object.LocalScale = fullSize;
        Object.IsActive = false;
    }
}
