namespace Quorvane.Skills;

// The arc of one slash, and who stands in it.
public sealed partial class Sword_Object
{
    private const float SlashAngle = 60;
    private const float FixedSlashRadius = 5;
    private const float SlashStopBeforeTarget = 0.6f;
    private const float MinSlashCenterDistanceFromOwner = 0.15f;
    private const float MinSlashRadius = 0.1f;
    private const float MaxSlashWorldArcLength = 2.2f;
    private const float MinEffectiveSlashAngle = 20;
    private const float SlashInnerHitWidth = 0.25f;
    private const float SlashForwardReachWorld = 0.1f;
    private const float MaxSlashInnerHitWidthBonus = 0.25f;
    private const float MaxSlashOuterHitWidthBonus = 3;
    private const float MinHitDistanceFromArcCenter = 0.2f;
    private const float EnemyColliderPadding = 3;

    private static readonly string[] Effects =
        ["fx_Slash_None", "fx_Slash_Fire", "fx_Slash_Ice", "fx_Slash_Lightning", "fx_Slash_Wind", "fx_Slash_Light", "fx_Slash_Dark"];

    /// <summary>One sweep along an arc centered on the line through hero and target. Angles are degrees from the target's direction.</summary>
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
            var offset = Flat.OnGround(point - ArcCenter);
            var distance = offset.Length();
            return distance >= InnerHitRadius && distance <= OuterHitRadius + extraRadius
                && MathF.Abs(Flat.AngleBetween(Flat.YawOf(BaseDirection), Flat.YawOf(offset))) <= MaxHitAngle + extraAngle;
        }
    }

    private SlashContext BuildSlashContext(Vector3 targetPosition, bool reverse)
    {
        var offset = Flat.OnGround(targetPosition - Owner.Position);
        var distance = offset.Length();
        var direction = distance > 0.01f ? offset / distance : Object.Forward;
        var size = Object.Scale.X;
        var radius = Math.Max(MinSlashRadius, FixedSlashRadius * size);
        var angle = Math.Max(MinEffectiveSlashAngle, Math.Min(SlashAngle, MaxSlashWorldArcLength / radius * (180 / MathF.PI)));
        var pullBack = Math.Min(SlashStopBeforeTarget, Math.Max(0, distance - MinSlashCenterDistanceFromOwner));
        var center = AtFlightHeight(targetPosition - direction * pullBack);
        return new SlashContext(center - direction * radius, direction, radius, reverse ? angle / 2 : -angle / 2)
        {
            InnerHitRadius = Math.Max(
                MinHitDistanceFromArcCenter, radius - SlashInnerHitWidth - Math.Min(0.05f * size, MaxSlashInnerHitWidthBonus)),
            OuterHitRadius = radius + Math.Min(size, MaxSlashOuterHitWidthBonus) + SlashForwardReachWorld,
            MaxHitAngle = angle / 2 + 8 * size,
        };
    }

    /// <summary>Hits everyone in the arc once. If the arc is empty, hits the target if it is just outside.</summary>
    private void ApplyHits(SlashContext slash)
    {
        _hitCache.Clear();
        ShowSlash(slash);
        var isAnyoneHit = HitAllWithin(slash, Owner.Opponents);
        if (IsHeroOwned && Owner.Battle is { } battle)
            isAnyoneHit |= HitAllWithin(slash, battle.EnemyProjectiles);
        if (!isAnyoneHit && Target.IsAlive() && slash.Contains(GetHitTestPoint(slash, Target), 0.5f, 5))
            DealDamage(Target);
    }

    /// <summary>Colored by the weapon's strongest enchantment.</summary>
    private void ShowSlash(SlashContext slash) => SkillVisuals.Show(
        Effects[(int)Controller.GetStrongestEnchantAttribute() + 1], slash.ArcCenter + slash.BaseDirection * slash.ArcRadius,
        Object.Scale.X, Flat.YawOf(slash.BaseDirection));

    private bool HitAllWithin(SlashContext slash, List<Character> fighters)
    {
        var reach = slash.OuterHitRadius + EnemyColliderPadding;
        var isAnyoneHit = false;
        // Killed fighters leave the list.
        for (var i = fighters.Count - 1; i >= 0; i--)
        {
            if (i >= fighters.Count || fighters[i] is not { } fighter || !fighter.IsAlive()
                || Flat.DistanceSquared(fighter.Position, slash.ArcCenter) > reach * reach
                || fighter.BoxCollider is { Enabled: false } || !slash.Contains(GetHitTestPoint(slash, fighter)))
                continue;
            isAnyoneHit = true;
            if (_hitCache.Add(fighter))
                DealDamage(fighter);
        }
        return isAnyoneHit;
    }

    /// <summary>The fighter's center, or its body's closest point to the arc's center.</summary>
    private static Vector3 GetHitTestPoint(SlashContext slash, Character fighter)
    {
        if (slash.Contains(fighter.Position) || fighter.BoxCollider is not { } body)
            return fighter.Position;
        var nearest = body.ClosestPoint(slash.ArcCenter);
        return slash.Contains(nearest) ? nearest : fighter.Position;
    }
}
