namespace Quorvane.Combat;

/// <summary>Spawns the projectiles and areas of a boss attack, all at once or one after another.</summary>
public sealed class BossPatternSystem : Component
{
    private const float MinFireInterval = 0.02f;
    private const float MinWaveInterval = 0.05f;

    private Character _owner = null!;

    public enum PlayMode
    {
        Burst = 0,
        Sustained = 1,
    }

    public static BossPatternSystem Of(Character owner)
    {
        var system = owner.Get<BossPatternSystem>() ?? owner.Object.Add<BossPatternSystem>();
        system._owner = owner;
        return system;
    }

    /// <summary>Fires projectiles from one point. Returns the routine to wait for, or null for a burst.</summary>
    public Routine? PlayProjectile(string template, Vector3 origin, List<Vector3> directions, Timing timing, float size, DamageInfo hit)
    {
        return Play(directions.Count, timing, i => Spawn(template, origin, Flat.YawOf(PatternShapes.SafeDir(directions[i])), size, hit, 0));
    }

    /// <summary>Covers points with areas that strike after a warning.</summary>
    public Routine? PlayArea(string template, List<Vector3> points, Timing timing, float size, DamageInfo hit, float delay) =>
        Play(points.Count, timing, i => Spawn(template, points[i], 0, size, hit, delay));

    public Routine PlayAreaWaves(string template, List<List<Vector3>> groups, float waveInterval, float size, DamageInfo hit, float delay)
    {
        return StartRoutine(Waves());

        IEnumerator<Wait> Waves()
        {
            for (var i = 0; i < groups.Count; i++)
            {
                if (i > 0)
                    yield return Wait.Seconds(Math.Max(MinWaveInterval, waveInterval));
                foreach (var point in groups[i])
                    Spawn(template, point, 0, size, hit, delay);
            }
        }
    }

    private Routine? Play(int count, Timing timing, Action<int> spawn)
    {
        if (timing.Mode == PlayMode.Sustained && count > 0)
            return StartRoutine(Sustain(count, timing, spawn));
        for (var i = 0; i < count; i++)
            spawn(i);
        return null;
    }

    /// <summary>Steps back and forth through the entries until time is up.</summary>
    private static IEnumerator<Wait> Sustain(int count, Timing timing, Action<int> spawn)
    {
        var interval = Math.Max(MinFireInterval, timing.FireInterval);
        var (index, step) = (0, 1);
        for (var elapsed = 0f; elapsed == 0 || elapsed < timing.Duration; elapsed += interval)
        {
            spawn(index);
            if (count > 1)
            {
                index += step;
                if (index == count - 1 || index == 0)
                    step = -step;
            }
            yield return Wait.Seconds(interval);
        }
    }

    private void Spawn(string template, Vector3 position, float yaw, float size, DamageInfo hit, float delay)
    {
        var name = delay > 0 ? nameof(BossSkillSpawner) : template;
        if (ObjectPoolManager.Instance.GetObject(name) is not { } spawned)
        {
            Log.Error($"[BossPatternSystem] Can't spawn {template}: there is no template {name}.");
            return;
        }
        (spawned.Position, spawned.Yaw, spawned.LocalScale) = (position, yaw, new Vector3(size));
        if (delay > 0)
        {
            spawned.Get<BossSkillSpawner>()!.SetSkill(_owner, template, delay, hit);
        }
        else
        {
            spawned.Get<BossSkillObject>()!.InitSkill(_owner, hit);
            _owner.Battle?.Sound?.PlaySound(SFXType.dungeon_library_skill_cast);
        }
        spawned.IsActive = true;
    }

    /// <summary>When the entries of a pattern are spawned.</summary>
    public readonly record struct Timing(PlayMode Mode, float Duration, float FireInterval)
    {
        public static Timing Burst() => default;

        public static Timing Sustained(float duration, float fireInterval) => new(PlayMode.Sustained, duration, fireInterval);
    }
}
