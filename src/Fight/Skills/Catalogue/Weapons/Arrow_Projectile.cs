namespace Quorvane.Skills;

/// <summary>A bow's arrow. There are so many that one <see cref="ArrowSimulation"/> steps them all.</summary>
public sealed class Arrow_Projectile : ProjectileSkill
{
    private TrailView? _arrowTrail;

    /// <summary>The simulation that steps this arrow while it flies.</summary>
    public ArrowSimulation? Simulation { get; internal set; }

    public int SimulationIndex { get; internal set; } = -1;

    public ArrowEmissionSource? EmissionSource { get; private set; }

    /// <summary>Part of a dense volley, whose trails may be hidden.</summary>
    public bool IsStrafeProjectile { get; init; }

    protected override float GuidedRehitDelayScale => 0.5f;

    public override void SetEmissionSource(ArrowEmissionSource? source)
    {
        if (Simulation is not null && source != EmissionSource)
        {
            if (EmissionSource is not null)
                EmissionSource.ActiveArrowCount--;
            if (source is not null)
                source.ActiveArrowCount++;
        }
        EmissionSource = source;
    }

    public void SetTrailVisible(bool visible) => _arrowTrail?.Enabled = visible;

    public void TickFixedUpdate() => base.FixedStep();

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        _arrowTrail = Get<TrailView>();
    }

    protected override void Activated()
    {
        base.Activated();
        ArrowSimulation.GetOrCreate().Register(this);
    }

    /// <summary>Left to the simulation.</summary>
    protected override void FixedStep() { }

    protected override void Deactivated()
    {
        Simulation?.Unregister(this);
        EmissionSource = null;
        base.Deactivated();
    }
}
