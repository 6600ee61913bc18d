namespace Quorvane.Combat;

/// <summary>A stationary boss that alternates between two attack patterns, each a series of volleys.</summary>
public abstract class MonsterPatternBoss : Monster
{
    private const float InitialDelay = 1.5f;
    private const float PatternCooldown = 3;

    /// <summary>Seconds from the roar to the first volley. Without this warning, shots at close range would hit before anyone sees them.</summary>
    private const float RoarLeadTime = 0.5f;

    private const float ProjectileSize = 1;
    private const float AreaSize = 3;
    private const float TelegraphDelay = 1;

    /// <summary>Distance between adjacent area points.</summary>
    protected const float AreaSpacing = AreaSize * 1.25f;

    private BossPatternSystem _patternSystem = null!;
    private IEnumerator<Volley>? _sequence;
    private float _timer;
    private int _patternIndex;
    private bool _hasRoared;

    /// <summary>The element of the patterns' hits.</summary>
    protected virtual SkillAttribute PatternAttribute => SkillAttribute.None;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        _patternSystem = BossPatternSystem.Of(this);
        IsImmovable = true;
    }

    public override void ResetState()
    {
        ResetPatterns();
        base.ResetState();
    }

    public override void Move()
    {
        if (Target is { IsDead: false })
            Animator.IsMirrored = Target.Position.X > Position.X;
    }

    public override void Attack() { }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        CancelPattern();
        base.Dead(attacker, damageInfo, isReward);
    }

    /// <summary>The volleys of pattern 0 or 1; positions are those at the start of the pattern.</summary>
    protected abstract IEnumerable<Volley> BuildPattern(int index, Vector3 origin, Vector3 targetPosition);

    protected virtual Character? SelectPatternTarget() => Target is { IsDead: false } ? Target : Battle?.Player;

    protected static Volley Bullets(Vector3 origin, List<Vector3> directions, float delayAfter) => new(origin, directions, false, delayAfter);

    protected static Volley Area(List<Vector3> points, float delayAfter) => new(default, points, true, delayAfter);

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsDead || Battle is not { IsWaitForMove: false } battle || battle.IsBattleStop())
            return;
        if (SelectPatternTarget() is { IsDead: false, IsRunning: true } target)
            TickPattern(target.Position);
        else
            CancelPattern();
    }

    protected override void Deactivated()
    {
        ResetPatterns();
        base.Deactivated();
    }

    private void TickPattern(Vector3 targetPosition)
    {
        _timer -= World.DeltaTime;
        if (!_hasRoared && _timer <= RoarLeadTime)
            Roar();
        if (_timer > 0)
            return;
        if (_sequence is null)
        {
            _sequence = BuildPattern(_patternIndex, Position, targetPosition).GetEnumerator();
            _patternIndex = 1 - _patternIndex;
        }
        if (!_sequence.MoveNext())
        {
            CancelPattern();
            return;
        }
        Emit(_sequence.Current);
        _timer = _sequence.Current.DelayAfter;
    }

    /// <summary>Once for each pattern.</summary>
    private void Roar()
    {
        _hasRoared = true;
        Animator.Play(Motion.Strike);
        Battle?.Sound?.PlaySound(SFXType.boss_skill_roar_01);
    }

    private void Emit(Volley volley)
    {
        var hit = new DamageInfo(this, SkillName.None, PatternAttribute, Stats.GetStat(StatType.Attack), 0, 0, true,
            volley.IsArea ? Position : volley.Origin, false);
        var timing = BossPatternSystem.Timing.Burst();
        if (volley.IsArea)
            _patternSystem.PlayArea(BossTemplates.Area, volley.PositionsOrDirections, timing, AreaSize, hit, TelegraphDelay);
        else
            _patternSystem.PlayProjectile(BossTemplates.Projectile, volley.Origin, volley.PositionsOrDirections, timing, ProjectileSize, hit);
    }

    private void CancelPattern()
    {
        _sequence?.Dispose();
        _sequence = null;
        (_timer, _hasRoared) = (PatternCooldown, false);
    }

    private void ResetPatterns()
    {
        CancelPattern();
        (_patternIndex, _timer) = (0, InitialDelay);
    }

    /// <summary>Attacks fired at once, and the pause after them.</summary>
    protected sealed record Volley(Vector3 Origin, List<Vector3> PositionsOrDirections, bool IsArea, float DelayAfter);
}
