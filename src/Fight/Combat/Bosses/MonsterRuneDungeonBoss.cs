using Engine.Physics;
using static Quorvane.Combat.RuneBossAttacks;

namespace Quorvane.Combat;

/// <summary>
/// The boss of the weekly rune dungeon. It never dies: at 0 hit points it returns at once, a
/// level stronger. Shots and areas have separate cooldowns, and more attacks unlock over time.
/// </summary>
public sealed class MonsterRuneDungeonBoss : Monster
{
    private const float RangedCooltime = 3;
    private const float AreaCooltime = 7;
    private const float AreaSkillSize = 6;
    private const float AreaSpacing = AreaSkillSize * 1.1f;
    private const float TelegraphDelay = 1;
    private const float SecondsPerLevel = 10;
    private const float EyeSpeed = 15;

    private static readonly Vector2 MaxGaze = new(26, 12);

    private BossPatternSystem _patternSystem = null!;
    private Routine? _attack;
    private bool _lastWasRanged;
    private float _rangedTimer;
    private float _areaTimer;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        _patternSystem = BossPatternSystem.Of(this);
        IsImmovable = true;
        (_lastWasRanged, _attack) = (false, null);
        (_rangedTimer, _areaTimer) = (RangedCooltime / 2, AreaCooltime);
    }

    public override void Move()
    {
        if (Target is not { IsDead: false })
            return;
        Animator.IsMirrored = Target.Position.X > Position.X;
        LookAt(Target.Position);
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (Battle is not IRuneBattle battle)
            return;
        if (battle.RemainMaxLevel > 0)
        {
            battle.RemainMaxLevel--;
            battle.BattleTime++;
            battle.BattleRemainTime++;
        }
        ReturnStronger(battle);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Battle is not { } battle || battle.IsBattleStop())
            return;
        _rangedTimer -= World.DeltaTime;
        _areaTimer -= World.DeltaTime;
        if (_attack is { IsRunning: true })
            return;
        if (_attack is not null)
            EndAttack();
        if (!IsCCStopBehavior && Target is { IsDead: false })
            ChooseAttack(battle, Target);
    }

    protected override void ContactEnter(Collider other) => KnockBackHero(other);

    /// <summary>Keeps its eyes within the helmet's slit.</summary>
    private void LookAt(Vector3 position)
    {
        var offset = Flat.OnGround(position - Position);
        var gaze = offset.LengthSquared() < 0.01f ? Vector2.Zero : new Vector2(offset.X, -offset.Z) / offset.Length() * MaxGaze;
        Animator.Gaze = Vector2.Lerp(Animator.Gaze, gaze, 1 - MathF.Exp(-EyeSpeed * World.DeltaTime));
    }

    private void ChooseAttack(IBattle battle, Character target)
    {
        var level = (int)(battle.BattleElapsedTime / SecondsPerLevel);
        var ranged = _rangedTimer <= 0 ? Pick(RangedAttacks, level, static entry => entry.UnlockLevel) : null;
        var area = _areaTimer <= 0 ? Pick(AreaAttacks, level, static entry => entry.UnlockLevel) : null;
        if (ranged is null && area is null)
            return;
        _lastWasRanged = area is null || (ranged is not null && !_lastWasRanged);
        Animator.Play(Motion.Strike);
        battle.Sound?.PlaySound(SFXType.boss_skill_roar_01);
        var hit = new DamageInfo(this, SkillName.None, SkillAttribute.None, Stats.GetStat(StatType.Attack), 0, 0, true, Position, false);
        _attack = _lastWasRanged ? Shoot(ranged!, level, target, hit) : AttackArea(area!, level, battle, target, hit);
        if (_attack is null)
            EndAttack();
    }

    private void EndAttack()
    {
        _attack = null;
        if (_lastWasRanged)
            _rangedTimer = RangedCooltime;
        else
            _areaTimer = AreaCooltime;
    }

    private Routine? Shoot(RangedEntry attack, int level, Character target, DamageInfo hit) => _patternSystem.PlayProjectile(
        BossTemplates.Projectile, Position, BuildRangedDirs(attack.Kind, target.Position - Position, level), attack.Timing, 1, hit);

    private Routine? AttackArea(AreaEntry attack, int level, IBattle battle, Character target, DamageInfo hit)
    {
        var center = attack.Origin == AreaOrigin.Caster ? Position : target.Position;
        if (attack.Kind == AreaKind.ExpandingRings)
        {
            var rings = PatternShapes.PointGroupsExpandingRings(center, 0.8f * battle.MoveLimitRange, Math.Min(level + 1, 6), AreaSpacing);
            return _patternSystem.PlayAreaWaves(BossTemplates.Area, rings, attack.Timing.FireInterval, AreaSkillSize, hit, TelegraphDelay);
        }
        var radius = attack.Reach switch
        {
            AreaReach.Target => Flat.Distance(Position, target.Position),
            AreaReach.Field => battle.MoveLimitRange,
            _ => AreaSpacing * Math.Min(3 + 0.5f * level, 5),
        };
        var points = BuildAreaPoints(attack.Kind, center, target.Position - Position, radius, AreaSpacing);
        return _patternSystem.PlayArea(BossTemplates.Area, points, attack.Timing, AreaSkillSize, hit, TelegraphDelay);
    }

    /// <summary>A random attack unlocked at this level; null if there is none.</summary>
    private T? Pick<T>(T[] table, int level, Func<T, int> unlockLevel) where T : class
    {
        var unlocked = Array.FindAll(table, entry => unlockLevel(entry) <= level);
        return unlocked.Length == 0 ? null : unlocked[World.Random.Range(0, unlocked.Length)];
    }
}
