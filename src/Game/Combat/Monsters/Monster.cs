namespace Quorvane.Combat;

/// <summary>
/// Any enemy that comes for the hero: it walks to him and hurts him by touching, or stops at a distance and shoots.
/// One object lives many lives; each begins with <see cref="InitCharacter"/>.
/// </summary>
public partial class Monster : Character, IContactAware
{
    private const int ElitePoints = 20;
    private const float SecondsPerAttackSpeed = 1.3f;

    /// <summary>The level at which it was spawned.</summary>
    public int monsterWaveLevel;

    public MonsterAttackType attackType;

    /// <summary>The element of its own hits.</summary>
    public SkillAttribute monsterAttackAttribute = SkillAttribute.None;

    /// <summary>The hero of the lobby stands still, so nobody may shoot from beyond his sword's reach.</summary>
    private const float LobbyRange = 4;

    private int _killPoint;

    /// <summary>Seconds between two attacks.</summary>
    public float attackSpeed { get; private set; }

    public float attackRange { get; private set; }

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        if (((MonsterKey)key).GetMonsterDataTable() is { } row)
        {
            attackType = row.AttackType;
            _killPoint = row.KillPoint * (type is CharacterType.Monster_Elite or CharacterType.Monster_SuperElite ? ElitePoints : 1);
            AddStartSkills(row);
        }
        SetAttackCooltime();
        attackRange = Battle?.battleContents == BattleContents.IdleStage ? Math.Min(LobbyRange, GetAttackRange()) : GetAttackRange();
        crowdProxyRadius = Math.Min(WidestMonster, BodyWidth);
        stats.SetHitBlock(stats.GetStat(StatType.HitBlockCount), false);
        ShowRank();
        Battle?.player?.GetSkillController(SkillName.Swamp)?.Activate_PassiveEffect(this);
    }

    public override void ResetState()
    {
        // Bosses that stand still are marked after this; the mark of an earlier life would cost them their skills.
        isFixedObject = false;
        base.ResetState();
        ResetMoving();
        StopAttack();
        _attackTimer = 0;
        _framesToLeave = 0;
        animator.HiddenParts = 0;
    }

    public void TouchedHero() => moveElapsedTime = 0;

    protected override void FrameStep()
    {
        if (isDead)
        {
            Leave();
            return;
        }
        if (Battle is not { } battle || battle.IsBattleStop())
            return;
        base.FrameStep();
        if (isDead)
            return;
        if (!target.Exists() || target.isDead)
            target = battle.player;
        if (_attackTimer < attackSpeed)
            _attackTimer += World.DeltaTime;
        TickAttack();
        if (!battle.isWaitForMove)
            Move();
    }

    private void AddStartSkills(MonsterDataTable row)
    {
        if (CheckIsFixedObject() || Battle is not { } battle)
            return;
        AddSkills(row.MonsterSkill ?? []);
        AddSkills(battle.ChapterSkills);
        if (type == CharacterType.Monster_Boss)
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
