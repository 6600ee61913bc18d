namespace Quorvane.Combat;

// Knock-back, and being thrown into the air.
public partial class Character
{
    private const float PushPerSecond = 5;
    private const float LiftPerPower = 2.5f;
    private const float MinPower = 0.1f;
    private const float NearPushRange = 12;
    private const int MaxRepeats = 5;

    private Routine? _knockBack;
    private Routine? _airborne;

    /// <summary>Pushes the fighter; the longer the push, the farther it goes.</summary>
    public void KnockBack(Character? attacker, Vector3 direction, float sec, bool isForceKnockback = false)
    {
        direction.Y = 0;
        if (direction.LengthSquared() < 0.0001f || !AddCCState(attacker, SkillEffectName.Debuff_Knockback, sec, isForceKnockback))
            return;
        var (power, time) = Weaken(SkillEffectName.Debuff_Knockback, sec * PushPerSecond, isForceKnockback);
        if (Battle!.BattleContents == BattleContents.CoOp)
            return;
        _knockBack?.Stop();
        _knockBack = StartRoutine(KnockBackRoutine(Vector3.Normalize(direction), power, time));
    }

    /// <summary>Pushes away everyone within the detection range.</summary>
    public void KnockbackAllEnemies(float knockbackPower, bool isForceKnockback)
    {
        for (var i = Enemies.Count - 1; i >= 0; i--)
        {
            if (Enemies[i].Exists())
                Enemies[i].KnockBack(null, Enemies[i].Position - Position, knockbackPower, isForceKnockback);
        }
    }

    /// <summary>The same, weaker the farther away they stand.</summary>
    public void KnockbackNearEnemies(float knockbackPower, bool isForceKnockback)
    {
        for (var i = Enemies.Count - 1; i >= 0; i--)
        {
            if (!Enemies[i].Exists())
                continue;
            var way = Flat.OnGround(Enemies[i].Position - Position);
            var share = Math.Min(way.Length() / NearPushRange, 1);
            var falloff = share * share * (3 - 2 * share);
            if (way.Length() > 0.001f)
                Enemies[i].KnockBack(null, way, knockbackPower * (1 - falloff), isForceKnockback);
        }
    }

    /// <summary>Throws the fighter into the air, unless it is already there.</summary>
    public void Airborne(Character? attacker, float power, float sec, bool isForceAirborne = false)
    {
        if (!CheckCCAvailable(isForceAirborne) || _airborne is { IsRunning: true }
            || !AddCCState(attacker, SkillEffectName.Debuff_Airborne, sec, isForceAirborne))
            return;
        (power, var time) = Weaken(SkillEffectName.Debuff_Airborne, power, isForceAirborne);
        _airborne = StartRoutine(AirborneRoutine(attacker, power, time));
    }

    private void StopDisplacement()
    {
        _knockBack?.Stop();
        _airborne?.Stop();
        (_knockBack, _airborne) = (null, null);
    }

    private (float Power, float Time) Weaken(SkillEffectName name, float power, bool isForced)
    {
        var entry = CCState[name];
        var time = entry.Duration;
        if (!isForced)
        {
            power *= MathF.Pow(RepeatShare, Math.Clamp(entry.Count - 1, 0, MaxRepeats));
            if (IsEliteMonster)
                (power, time) = (power / 2, time / 2);
        }
        return (Math.Max(power, MinPower), time);
    }

    private IEnumerator<Wait> KnockBackRoutine(Vector3 direction, float power, float seconds)
    {
        var start = Position;
        var end = Battle!.ClampToBattleArea(start + direction * power);
        for (var elapsed = 0f; elapsed < seconds;)
        {
            elapsed += World.DeltaTime;
            Object.Position = Vector3.Lerp(start, end, EaseOut(elapsed / seconds));
            yield return Wait.Frame;
        }
        Object.Position = end;
    }

    private IEnumerator<Wait> AirborneRoutine(Character? attacker, float power, float seconds)
    {
        var half = seconds / 2;
        var height = power * LiftPerPower;
        for (var elapsed = 0f; elapsed < half; elapsed += World.DeltaTime)
        {
            Lift(height * EaseOut(elapsed / half));
            yield return Wait.Frame;
        }
        for (var elapsed = 0f; elapsed < half; elapsed += World.DeltaTime)
        {
            Lift(height * (1 - MathF.Pow(Math.Clamp(elapsed / half, 0, 1), 3)));
            yield return Wait.Frame;
        }
        Lift(0);
        if (!attacker.Exists())
            yield break;
        foreach (var skill in attacker.Answering<IAirborneEnded>())
            skill.AirborneEnded(this, power);
    }

    private void Lift(float height) => Graphic.LocalPosition = new Vector3(0, height, 0);

    private static float EaseOut(float progress) => 1 - MathF.Pow(1 - Math.Clamp(progress, 0, 1), 3);
}
