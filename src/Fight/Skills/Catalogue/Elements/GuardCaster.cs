namespace Quorvane.Skills;

/// <summary>Surrounds its owner with guards whenever it is ready, even with no enemy near.</summary>
public abstract class GuardCaster(string assetName) : SkillController
{
    private const float PauseBetweenRings = 0.1f;

    public override CastSummary? CastSummary => DefaultCastSummary;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        SetCooltime();
        StartRoutine(SpawnRings(1 + ConsumeDoubleAttacks()));
    }

    private IEnumerator<Wait> SpawnRings(int count)
    {
        for (; count > 0; count--)
        {
            Spawn(assetName, Object.Position);
            yield return Wait.Seconds(PauseBetweenRings);
        }
    }
}
