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

    /// <summary>How high the body is in the air.</summary>
    public float Altitude => Graphic.Position.Y - Position.Y;

    /// <summary>Pushes the fighter; the longer the push, the farther it goes.</summary>
    public void KnockBack(Character? attacker, Vector3 direction, float sec, bool isForceKnockback = false)
    {
        direction.Y = 0;
        if (direction.LengthSquared() < 0.0001f || !AddCCState(attacker, SkillEffectName.Debuff_Knockback, sec, isForceKnockback))
            return;
        var (power, seconds) = Weaken(SkillEffectName.Debuff_Knockback, sec * PushPerSecond, isForceKnockback);
        if (Battle!.BattleContents == BattleContents.CoOp)
            return;
        _knockBack?.Stop();
        _knockBack = StartRoutine(KnockBackRoutine(Vector3.Normalize(direction), power, seconds));
    }

    /// <summary>Pushes away everyone within the detection range for <paramref name="knockbackPower"/> seconds.</summary>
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
            var offset = Flat.OnGround(Enemies[i].Position - Position);
            var distanceShare = Math.Min(offset.Length() / NearPushRange, 1);
            var falloff = distanceShare * distanceShare * (3 - 2 * distanceShare);
            if (offset.Length() > 0.001f)
                Enemies[i].KnockBack(null, offset, knockbackPower * (1 - falloff), isForceKnockback);
        }
    }

    /// <summary>Moves the fighter at once, and ends a push, which would bring it back.</summary>
    public void Teleport(Vector3 position)
    {
        _knockBack?.Stop();
        Object.Position = ClampToField(position);
    }

    /// <summary>Throws the fighter into the air, unless it is already there.</summary>
    public void Airborne(Character? attacker, float power, float sec, bool isForceAirborne = false)
    {
        if (!CheckCCAvailable(isForceAirborne) || _airborne is { IsRunning: true }
            || !AddCCState(attacker, SkillEffectName.Debuff_Airborne, sec, isForceAirborne))
            return;
        (power, var seconds) = Weaken(SkillEffectName.Debuff_Airborne, power, isForceAirborne);
        _airborne = StartRoutine(AirborneRoutine(attacker, power, seconds));
    }

    /// <summary>Limits where a push or a jump can end.</summary>
    protected virtual Vector3 ClampToField(Vector3 position) => Battle!.ClampToBattleArea(position);

    private void StopDisplacement()
    {
        _knockBack?.Stop();
        _airborne?.Stop();
        (_knockBack, _airborne) = (null, null);
        Lift(0);
    }

    private (float Power, float Seconds) Weaken(SkillEffectName name, float power, bool isForced)
    {
        var control = CCState[name];
        var seconds = control.Duration;
        if (!isForced)
        {
            power *= MathF.Pow(RepeatShare, Math.Clamp(control.Count - 1, 0, MaxRepeats));
            if (IsEliteMonster)
                (power, seconds) = (power / 2, seconds / 2);
        }
        return (Math.Max(power, MinPower), seconds);
    }

    private IEnumerator<Wait> KnockBackRoutine(Vector3 direction, float power, float seconds)
    {
        var start = Position;
        var end = ClampToField(start + direction * power);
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
        var halfTime = seconds / 2;
        var height = power * LiftPerPower;
        for (var elapsed = 0f; elapsed < halfTime; elapsed += World.DeltaTime)
        {
            Lift(height * EaseOut(elapsed / halfTime));
            yield return Wait.Frame;
        }
        for (var elapsed = 0f; elapsed < halfTime; elapsed += World.DeltaTime)
        {
            Lift(height * (1 - MathF.Pow(Math.Clamp(elapsed / halfTime, 0, 1), 3)));
            yield return Wait.Frame;
        }
        Lift(0);
        if (!attacker.Exists())
            yield break;
        foreach (var skill in attacker.SkillsOfType<IAirborneEnded>())
            skill.AirborneEnded(this, power);
    }

    private void Lift(float height) => Graphic.LocalPosition = new Vector3(0, height, 0);

    private static float EaseOut(float progress) => 1 - MathF.Pow(1 - Math.Clamp(progress, 0, 1), 3);
}
