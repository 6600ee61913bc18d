namespace Quorvane.Combat;

/// <summary>
/// Any enemy that goes for the hero: it hurts him by contact, or stops at a distance and
/// shoots. Objects are pooled; each new life starts with <see cref="InitCharacter"/>.
/// </summary>
public partial class Monster : Character
{
    private const int ElitePointFactor = 20;

    /// <summary>The level at which it was spawned.</summary>
    public int MonsterWaveLevel;

    public MonsterAttackType AttackType;

    /// <summary>The element of its own hits.</summary>
    public SkillAttribute MonsterAttackAttribute = SkillAttribute.None;

    /// <summary>The hero behind the lobby stands still, so no monster there may shoot from beyond his sword's reach.</summary>
    private const float LobbyRange = 4;

    private int _killPoint;

    /// <summary>Seconds between two attacks; longer while slowed.</summary>
    public float AttackPause { get; private set; }

    public float AttackRange { get; private set; }

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        if (Battle?.GetMonsterStatTable((MonsterKey)key) is { } row)
        {
            (AttackType, _baseAttackPause) = (row.AttackType, row.AttackPause);
            _killPoint = row.KillPoint * (type is CharacterType.Monster_Elite or CharacterType.Monster_SuperElite ? ElitePointFactor : 1);
            AddStartSkills(row);
        }
        SetAttackPause();
        AttackRange = Battle?.BattleContents == BattleContents.IdleStage ? Math.Min(LobbyRange, GetAttackRange()) : GetAttackRange();
        CrowdProxyRadius = Math.Min(MaxCrowdRadius, BodyWidth);
        Stats.SetHitBlock(Stats.GetStat(StatType.HitBlockCount), false);
        ShowRank();
        if (Battle?.Player is not { } hero)
            return;
        foreach (var skill in hero.SkillsOfType<IEnemyAppeared>())
            skill.EnemyAppeared(this);
    }

    public override void ResetState()
    {
        // Stationary bosses set this later. Left over from an earlier life, it would cost them their skills.
        IsImmovable = false;
        base.ResetState();
        ResetMoving();
        StopAttack();
        _attackTimer = 0;
        _framesToDespawn = 0;
        Animator.HiddenParts = 0;
    }

    /// <summary>After a collision it has to gather speed again.</summary>
    public override void Touch(Character opponent)
    {
        MoveElapsedTime = 0;
        base.Touch(opponent);
    }

    protected override void FrameStep()
    {
        if (IsDead)
        {
            TickDespawn();
            return;
        }
        if (Battle is not { } battle || battle.IsBattleStop())
            return;
        base.FrameStep();
        if (IsDead)
            return;
        if (!Target.Exists() || Target.IsDead)
            Target = battle.Player;
        if (_attackTimer < AttackPause)
            _attackTimer += World.DeltaTime;
        TickAttack();
        if (!battle.IsWaitForMove)
            Move();
    }

    private void AddStartSkills(MonsterDataTable row)
    {
        if (CheckIsFixedObject() || Battle is not { } battle)
            return;
        AddSkills(row.MonsterSkill ?? []);
        AddSkills(battle.ChapterSkills);
        if (Type == CharacterType.Monster_Boss)
            AddSkills(battle.BossSkills);
    }

    private void AddSkills(IReadOnlyList<MonsterSkillData> skills)
    {
        for (var i = 0; i < skills.Count; i++)
        {
            if (skills[i].SkillName != SkillName.None)
                AddSkill(skills[i].SkillName, 1, skills[i].Value);
        }
    }
}
