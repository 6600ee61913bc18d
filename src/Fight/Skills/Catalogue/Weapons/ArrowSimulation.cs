namespace Quorvane.Skills;

/// <summary>Steps all arrows in one loop, counts them, and hides the trails of volleys when too many are in the air.</summary>
public sealed class ArrowSimulation : Component
{
    private readonly List<Arrow_Projectile?> _arrows = new(2048);
    private bool _needsCompaction;
    private bool _strafeTrailsVisible = true;

    public int ActiveArrowCount { get; private set; }

    public int ActiveStrafeArrowCount { get; private set; }

    /// <summary>Strafe arrows lose their trails from this count on.</summary>
    public int StrafeTrailHideThreshold { get; set => field = Math.Max(1, value); } = 200;

    public static ArrowSimulation GetOrCreate()
    {
        var shared = Session.State<Shared>();
        if (!shared.Simulation.Exists())
        {
            var holder = Session.Current.World.Create(nameof(ArrowSimulation));
            shared.Simulation = holder.Add<ArrowSimulation>();
            holder.IsActive = true;
        }
        return shared.Simulation;
    }

    public void Register(Arrow_Projectile arrow)
    {
        if (arrow.Simulation == this)
            return;
        arrow.Simulation?.Unregister(arrow);
        (arrow.Simulation, arrow.SimulationIndex) = (this, _arrows.Count);
        _arrows.Add(arrow);
        Count(arrow, 1);
        if (arrow.IsStrafeProjectile)
            arrow.SetTrailVisible(_strafeTrailsVisible);
    }

    public void Unregister(Arrow_Projectile arrow)
    {
        if (arrow.Simulation != this)
            return;
        _arrows[arrow.SimulationIndex] = null;
        (arrow.Simulation, arrow.SimulationIndex) = (null, -1);
        Count(arrow, -1);
        _needsCompaction = true;
    }

    /// <summary>Arrows fired during this step start moving in the next one.</summary>
    protected override void FixedStep()
    {
        for (int i = 0, count = _arrows.Count; i < count; i++)
        {
            if (_arrows[i] is not { IsRunning: true } arrow)
                continue;
            try { arrow.TickFixedUpdate(); }
            catch (Exception exception) when (World.Failed is not null) { World.Failed(exception); }
        }
        if (_needsCompaction)
            Compact();
    }

    protected override void LateStep()
    {
        var visible = ActiveStrafeArrowCount < StrafeTrailHideThreshold;
        if (visible == _strafeTrailsVisible)
            return;
        _strafeTrailsVisible = visible;
        foreach (var arrow in _arrows)
        {
            if (arrow is { IsStrafeProjectile: true })
                arrow.SetTrailVisible(visible);
        }
    }

    protected override void Destroyed()
    {
        for (var i = 0; i < _arrows.Count; i++)
        {
            if (_arrows[i] is { } arrow)
                Unregister(arrow);
        }
        _arrows.Clear();
    }

    private void Count(Arrow_Projectile arrow, int change)
    {
        ActiveArrowCount += change;
        if (arrow.IsStrafeProjectile)
            ActiveStrafeArrowCount += change;
        arrow.EmissionSource?.ActiveArrowCount += change;
    }

    private void Compact()
    {
        var keptCount = 0;
        for (var i = 0; i < _arrows.Count; i++)
        {
            if (_arrows[i] is not { } arrow)
                continue;
            arrow.SimulationIndex = keptCount;
            _arrows[keptCount++] = arrow;
        }
        _arrows.RemoveRange(keptCount, _arrows.Count - keptCount);
        _needsCompaction = false;
    }

    private sealed class Shared
    {
        public ArrowSimulation? Simulation;
    }
}
