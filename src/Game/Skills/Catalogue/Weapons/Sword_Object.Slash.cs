namespace Quorvane.Skills;

// The arc of one slash, and who stands in it.
public sealed partial class Sword_Object
{
    private const float slashAngle = 60;
    private const float fixedSlashRadius = 5;
    private const float slashStopBeforeTarget = 0.6f;
    private const float minSlashCenterDistanceFromOwner = 0.15f;
    private const float minSlashRadius = 0.1f;
    private const float maxSlashWorldArcLength = 2.2f;
    private const float minEffectiveSlashAngle = 20;
    private const float slashInnerHitWidth = 0.25f;
    private const float slashForwardReachWorld = 0.1f;
    private const float maxSlashInnerHitWidthBonus = 0.25f;
    private const float maxSlashOuterHitWidthBonus = 3;
    private const float minHitDistanceFromArcCenter = 0.2f;
    private const float enemyColliderPadding = 3;

    private static readonly string[] Effects =
        ["fx_Slash_None", "fx_Slash_Fire", "fx_Slash_Ice", "fx_Slash_Lightning", "fx_Slash_Wind", "fx_Slash_Light", "fx_Slash_Dark"];

    /// <summary>
    /// One sweep along an arc around a point between hero and target. Angles are degrees from the direction in which
    /// the target stands.
    /// </summary>
    private sealed record SlashContext(Vector3 ArcCenter, Vector3 BaseDirection, float ArcRadius, float StartAngle)
    {
        public required float InnerHitRadius { get; init; }
        public required float OuterHitRadius { get; init; }
        public required float MaxHitAngle { get; init; }

        public float EndAngle => -StartAngle;

        /// <summary>1 for a sweep to the right, −1 for one to the left.</summary>
        public int Sign => StartAngle <= 0 ? 1 : -1;

        public Vector3 StartPosition => ArcCenter + DirectionAt(StartAngle) * ArcRadius;

        public Vector3 DirectionAt(float angle) => Flat.Rotate(BaseDirection, angle);

        public bool Contains(Vector3 point, float extraRadius = 0, float extraAngle = 0)
        {
            var way = Flat.OnGround(point - ArcCenter);
            var distance = way.Length();
            return distance >= InnerHitRadius && distance <= OuterHitRadius + extraRadius
                && MathF.Abs(Flat.AngleBetween(Flat.YawOf(BaseDirection), Flat.YawOf(way))) <= MaxHitAngle + extraAngle;
        }
    }

    private SlashContext BuildSlashContext(Vector3 targetPosition, bool reverse)
    {
        var way = Flat.OnGround(targetPosition - owner.Position);
        var distance = way.Length();
        var direction = distance > 0.01f ? way / distance : Object.Forward;
        var size = Object.Scale.X;
        var radius = Math.Max(minSlashRadius, fixedSlashRadius * size);
        var angle = Math.Max(minEffectiveSlashAngle, Math.Min(slashAngle, maxSlashWorldArcLength / radius * (180 / MathF.PI)));
        var pullBack = Math.Min(slashStopBeforeTarget, Math.Max(0, distance - minSlashCenterDistanceFromOwner));
        var middle = AtFlightHeight(targetPosition - direction * pullBack);
        return new SlashContext(middle - direction * radius, direction, radius, reverse ? angle / 2 : -angle / 2)
        {
            InnerHitRadius = Math.Max(
                minHitDistanceFromArcCenter, radius - slashInnerHitWidth - Math.Min(0.05f * size, maxSlashInnerHitWidthBonus)),
            OuterHitRadius = radius + Math.Min(size, maxSlashOuterHitWidthBonus) + slashForwardReachWorld,
            MaxHitAngle = angle / 2 + 8 * size,
        };
    }

    /// <summary>Strikes everyone in the arc once; if that is nobody, at least the target when it is close to it.</summary>
    private void ApplyHits(SlashContext slash)
    {
        _hitCache.Clear();
        ShowSlash(slash);
        var isAnyoneHit = HitThoseWithin(slash, owner.opponents);
        if (IsHeroes && owner.Battle is { } battle)
            isAnyoneHit |= HitThoseWithin(slash, battle.enemyProjectiles);
        if (!isAnyoneHit && IsAlive(target) && slash.Contains(TestPoint(slash, target), 0.5f, 5))
            DealDamage(target);
    }

    /// <summary>In the colour of the element with which the weapon is enchanted most.</summary>
    private void ShowSlash(SlashContext slash) => SkillEffects.Show(
        Effects[(int)Controller.GetStrongestEnchantAttribute() + 1], slash.ArcCenter + slash.BaseDirection * slash.ArcRadius,
        Object.Scale.X, Flat.YawOf(slash.BaseDirection));

    private bool HitThoseWithin(SlashContext slash, List<Character> fighters)
    {
        var reach = slash.OuterHitRadius + enemyColliderPadding;
        var isAnyoneHit = false;
        // Hits kill, and the dead leave the list.
        for (var i = fighters.Count - 1; i >= 0; i--)
        {
            if (i >= fighters.Count || fighters[i] is not { } fighter || !IsAlive(fighter)
                || Flat.DistanceSquared(fighter.Position, slash.ArcCenter) > reach * reach
                || fighter.boxCollider is { Enabled: false } || !slash.Contains(TestPoint(slash, fighter)))
                continue;
            isAnyoneHit = true;
            if (_hitCache.Add(fighter))
                DealDamage(fighter);
        }
        return isAnyoneHit;
    }

    /// <summary>The fighter's middle, or where its body comes nearest to the arc's centre.</summary>
    private static Vector3 TestPoint(SlashContext slash, Character fighter)
    {
        if (slash.Contains(fighter.Position) || fighter.boxCollider is not { } body)
            return fighter.Position;
        var nearest = body.ClosestPoint(slash.ArcCenter);
        return slash.Contains(nearest) ? nearest : fighter.Position;
    }
}
