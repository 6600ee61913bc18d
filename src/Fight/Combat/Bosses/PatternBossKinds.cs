using static Quorvane.Combat.PatternShapes;

namespace Quorvane.Combat;

/// <summary>Areas turn around it like clock hands; then walls of areas advance.</summary>
public sealed class MonsterBatteringRam : MonsterPatternBoss
{
    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        var sideOffset = Flat.Rotate(forward, 90) * AreaSpacing;
        if (index == 0)
        {
            for (var hour = 0; hour < 12; hour++)
            {
                var hand = Flat.Rotate(forward, hour * 30) * (2 * AreaSpacing);
                yield return Area([origin + hand, origin - hand], 0.25f);
            }
            yield break;
        }
        for (var row = 1; row <= 5; row++)
        {
            var center = origin + forward * (AreaSpacing * row);
            yield return Area([center - sideOffset, center, center + sideOffset], 0.35f);
        }
    }
}

/// <summary>Narrowing fans; then single shots inwards from all around. Targets whichever of the hero and his allies has the most hit points left.</summary>
public sealed class MonsterCrown : MonsterPatternBoss
{
    protected override SkillAttribute PatternAttribute => SkillAttribute.Dark;

    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        if (index == 0)
        {
            for (var wave = 0; wave < 3; wave++)
                yield return Bullets(origin, DirsFan(forward, 7, 100 - 25 * wave), 0.4f);
            yield break;
        }
        foreach (var direction in DirsRingWithGaps(forward, 12, 2, 2, 0))
            yield return Bullets(origin + direction * (3 * AreaSpacing), [-direction], 0.15f);
    }

    protected override Character? SelectPatternTarget()
    {
        Character? strongest = null;
        foreach (var ally in Battle!.PlayerAllies)
        {
            if (ally is { IsRunning: true, IsDead: false } && (strongest is null || ally.Stats.CurrentHp > strongest.Stats.CurrentHp))
                strongest = ally;
        }
        return strongest ?? base.SelectPatternTarget();
    }
}

/// <summary>Turning rings of shots with gaps; then rings of areas that grow.</summary>
public sealed class MonsterEternalIce : MonsterPatternBoss
{
    protected override SkillAttribute PatternAttribute => SkillAttribute.Ice;

    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        for (var wave = 0; wave < 3; wave++)
        {
            yield return index == 0
                ? Bullets(origin, DirsRingWithGaps(forward, 18, 2, 2, 20 * wave), 0.55f)
                : Area(PointsAround(origin, DirsRingWithGaps(forward, 16, 2, 2, 0), AreaSpacing * (wave + 2)), 0.6f);
        }
    }
}

/// <summary>Widening fans; then a cross of areas that grows around the target.</summary>
public sealed class MonsterExcaliver : MonsterPatternBoss
{
    protected override SkillAttribute PatternAttribute => SkillAttribute.Light;

    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        if (index == 0)
        {
            for (var wave = 0; wave < 3; wave++)
                yield return Bullets(origin, DirsFan(forward, 5, 50 + 15 * wave), 0.35f);
            yield break;
        }
        yield return Area([targetPosition], 0.4f);
        for (var step = 1; step <= 3; step++)
            yield return Area(PointsAround(targetPosition, DirsRing(forward, 4, 0), AreaSpacing * step), 0.4f);
    }
}

/// <summary>Fans from both sides, moving closer; then rings of areas that shrink onto the target.</summary>
public sealed class MonsterHourglass : MonsterPatternBoss
{
    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        if (index == 0)
        {
            for (var wave = 0; wave < 4; wave++)
            {
                var sideOffset = Flat.Rotate(forward, 90) * ((2 - 0.25f * wave) * AreaSpacing);
                yield return Bullets(origin - sideOffset, DirsFan(targetPosition - (origin - sideOffset), 3, 24), 0.12f);
                yield return Bullets(origin + sideOffset, DirsFan(targetPosition - (origin + sideOffset), 3, 24), 0.45f);
            }
            yield break;
        }
        for (var wave = 3; wave >= 1; wave--)
            yield return Area(PointsAround(targetPosition, DirsRingWithGaps(forward, 16, 2, 2, 0), AreaSpacing * wave), 0.65f);
    }
}

/// <summary>Three arms of shots that turn once around; then rings that swing to and fro.</summary>
public sealed class MonsterWindOfRenewal : MonsterPatternBoss
{
    protected override SkillAttribute PatternAttribute => SkillAttribute.Wind;

    protected override IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition)
    {
        var forward = SafeDir(targetPosition - origin);
        if (index == 0)
        {
            for (var turn = 0; turn < 18; turn++)
                yield return Bullets(origin, DirsRing(forward, 3, 20 * turn), 0.12f);
            yield break;
        }
        foreach (var swing in (int[])[0, 1, 2, 1, 0])
            yield return Bullets(origin, DirsRing(forward, 10, 18 * swing), 0.4f);
    }
}
