using System.Runtime.InteropServices;

namespace Quorvane.Skills;

/// <summary>Pulls in and damages enemies; <c>BlackHole_2</c> adds damage near its center, <c>BlackHole_1</c> a final burst.</summary>
public sealed class BlackHole_SkillObject : AreaDotSkill
{
    private const float MinPullRadius = 0.6f;
    private const float PullRadius = 6;
    private const float SpringStiffness = 10;
    private const float RadialDamping = 9;
    private const float MaxPullForce = 48;
    private const float Damping = 1.5f;
    private const float RepeatShare = 0.8f;
    private const int MaxRepeats = 5;

    private readonly Dictionary<Character, Pull> _pulls = [];

    protected override void Activated()
    {
        base.Activated();
        _pulls.Clear();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!Object.IsActive)
            return;
        foreach (var enemy in Enemies)
        {
            if (enemy.IsDead)
                continue;
            ref var pull = ref CollectionsMarshal.GetValueRefOrAddDefault(_pulls, enemy, out var isKnown);
            if (!isKnown)
                pull = StartPull(enemy);
            if (World.FixedTime < pull.Until)
                PullTowardsCenter(enemy, ref pull);
        }
    }

    protected override void OnHitSuccess(Character enemy)
    {
        if (FindSkill<BlackHole_2>() is not { } crusher)
        {
            base.OnHitSuccess(enemy);
            return;
        }
        var baseDamage = Damage.Damage;
        Damage.Damage *= 1 + crusher.GetDamageBonus(Object.Position, enemy.Position);
        base.OnHitSuccess(enemy);
        Damage.Damage = baseDamage;
    }

    protected override void Deactivated()
    {
        if (IsInBattle)
            FindSkill<BlackHole_1>()?.Burst(Object.Position);
        base.Deactivated();
    }

    /// <summary>An enemy that resists is never pulled by this hole.</summary>
    private Pull StartPull(Character enemy)
    {
        var seconds = enemy.IsEliteMonster ? Duration / 2 : Duration;
        if (!enemy.AddCCState(Owner, SkillEffectName.Debuff_Pull, seconds, false, false))
            return default;
        var control = enemy.CCState[SkillEffectName.Debuff_Pull];
        var repeats = Math.Clamp(control.Count - 1, 0, MaxRepeats);
        return new Pull(World.FixedTime + control.Duration, MathF.Pow(RepeatShare, repeats) * (enemy.IsEliteMonster ? 0.5f : 1));
    }

    private void PullTowardsCenter(Character enemy, ref Pull pull)
    {
        var offset = Flat.OnGround(Object.Position - enemy.Position);
        var distance = offset.Length();
        if (distance <= MinPullRadius || distance > PullRadius)
        {
            pull.Velocity = Vector3.Zero;
            return;
        }
        var seconds = World.DeltaTime;
        var direction = offset / distance;
        var force = SpringStiffness * pull.Power * distance - RadialDamping * Vector3.Dot(direction, pull.Velocity);
        pull.Velocity += direction * (Math.Clamp(force, 0, MaxPullForce * pull.Power) * seconds);
        pull.Velocity *= 1 - Damping * seconds;
        enemy.Object.Position += pull.Velocity * seconds;
    }

    /// <summary>How one fighter is pulled; <c>Until</c> is 0 for those who resist.</summary>
    private record struct Pull(double Until, float Power)
    {
        public Vector3 Velocity;
    }
}
