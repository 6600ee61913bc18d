namespace Quorvane.Skills;

/// <summary>Weaves across the ground and knocks enemies back. <c>Tornado_2</c> splits it into small ones at its end.</summary>
public sealed class Tornado_Projectile : ProjectileSkill
{
    private const float SplitSizeFactor = 0.7f;
    private const float SplitAngleOffset = 45;

    private float _swayIntensity;
    private float _swaySpeed;
    private float _swayTime;

    /// <summary>From a split, so it won't split again.</summary>
    private bool _isFromSplit;

    protected override SFXType? StartSound => SFXType.skill_shield_taunt_01_02;

    protected override void Activated()
    {
        base.Activated();
        Object.Position = Flat.OnGround(Object.Position);
        (_swayIntensity, _swaySpeed) = (World.Random.Range(2f, 5f), World.Random.Range(2f, 5f));
        (_swayTime, _isFromSplit) = (0, false);
    }

    protected override void FixedStep()
    {
        _swayTime += MovementDeltaTime;
        base.FixedStep();
        if (Object.IsActive && !IsSkillPreparing)
            Object.Position += Object.Right * (_swayIntensity * MathF.Cos(_swayTime * _swaySpeed) * MovementDeltaTime);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        PushAway(enemy);
        FindSkill<Wind_Dark>()?.CurseTarget(enemy);
    }

    protected override void Deactivated()
    {
        // A new arena round clears all tornadoes, which mustn't split then.
        if (!_isFromSplit && IsInBattle && Owner.Battle is { IsBattleStart: true }
            && GetSkillController() is { IsRunning: true } tornado && FindSkill<Tornado_2>() is { } split)
            tornado.StartRoutine(Split(tornado, split, Level, Object.Position, Object.Yaw, Object.LocalScale, Target));
        base.Deactivated();
    }

    /// <summary>Runs on the skill, because this tornado is gone by then.</summary>
    private static IEnumerator<Wait> Split(
        SkillController tornado, Tornado_2 split, int level, Vector3 position, float yaw, Vector3 size, Character? lastTarget)
    {
        yield return Wait.Frame;
        split.Burst(position);
        var damage = tornado.SkillData.GetSkillDamage(tornado.Owner, level, 0) * split.OwnStat(StatType.Damage_Mult);
        var count = split.SkillData.GetSkillCount(level, tornado.Owner);
        for (var i = 0; i < count; i++)
        {
            var angle = yaw + 360f / count * i + SplitAngleOffset;
            if (tornado.Spawn(nameof(Tornado_Projectile), position, damage: damage, angle: angle)?.Get<Tornado_Projectile>() is not { } small)
                yield break;
            small.Object.LocalScale = SplitSizeFactor * size;
            (small._isFromSplit, small.LastHitTarget) = (true, lastTarget);
        }
    }
}
