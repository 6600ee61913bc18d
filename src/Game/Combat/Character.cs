using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>
/// Any fighter of a battle: heroes, monsters, chests, obelisks and projectiles that can be shot down.
/// Whatever hits, heals, buffs or moves a fighter does it through this class.
/// </summary>
public partial class Character : Component
{
    public CharacterType type;
    public Character? target;

    /// <summary>Which monster it is; 0 for heroes.</summary>
    public int key;

    /// <summary>Carries the body; lifted when the fighter is thrown into the air.</summary>
    public SceneObject graphic = null!;

    /// <summary>The body. Without a window it is plain data that nobody looks at.</summary>
    public PuppetView animator = null!;

    /// <summary>What colours the body.</summary>
    public Character_MaterialSetting base_model_mat = null!;

    /// <summary>Where effects and numbers of hits appear.</summary>
    public SceneObject hitPos = null!;

    /// <summary>Above the hit-point bar; fighters without it have no bar.</summary>
    public SceneObject? hpPos;

    public Body? rb;
    public BoxCollider? boxCollider;
    public Vector3 CurrentMoveDirection;

    /// <summary>Degrees; written by skills.</summary>
    public float latestAttackDir;

    /// <summary>Set up and in the battle; hits and updates are ignored otherwise.</summary>
    public bool isInit;

    public bool isDead;

    /// <summary>Counted by those who grant it; it holds while above 0.</summary>
    public int isInvincible;

    public int isImmuneCC;
    public int isAllEvade;

    /// <summary>Never moves, and can't be moved.</summary>
    public bool isFixedObject;

    /// <summary>The fighter's own attacks so far.</summary>
    public int attackCount;

    /// <summary>Opponents within the fighter's detection range.</summary>
    public readonly List<Character> enemies = [];

    public readonly HitSkillHistory hitSkillList = new();

    private int _createdSkillCount;

    public Character() => stats = new CharacterStat(this);

    public CharacterStat stats { get; }

    public IBattle? Battle => BattleContext.Current;

    public SkillManager? SkillManager => Battle?.SkillManager;

    public List<Character> opponents => Battle?.GetOpponents(this) ?? [];

    public Vector3 Position => Object.Position;

    public bool IsEliteMonster => type
        is CharacterType.Monster_Elite or CharacterType.Monster_SuperElite or CharacterType.Monster_Boss or CharacterType.Elite_Object;

    private bool IsObjectClass => type
        is CharacterType.Object or CharacterType.Elite_Object or CharacterType.ProjectileObject or CharacterType.Obelisk;

    /// <summary>Its width in the world.</summary>
    public float BodyWidth => (boxCollider?.Size.X ?? 1) * MathF.Abs(Object.LocalScale.X);

    public bool CheckIsFixedObject() => isFixedObject || IsObjectClass;

    /// <summary>A number that all hits of one skill object share.</summary>
    public int GetSkillUniqueID() => _createdSkillCount++;

    /// <summary>Begins a new life of the fighter; call it before switching the object on.</summary>
    public virtual void InitCharacter(CharacterType type, int key)
    {
        this.type = type;
        this.key = key;
        FindParts();
        _elementalHitVisuals.Clear();
        ResetState();
        stats.InitStat(type, key);
        GetSkillController(SkillName.Monster_Stealth)?.Activate_PassiveEffect(this);
        isInit = true;
    }

    public virtual void ResetState()
    {
        isDead = false;
        (ultimateGuage, fxHitCooltime) = (0, 0);
        (attackCount, _createdSkillCount) = (0, 0);
        ResetBody();
        _ResetSkillEffects(true);
        _ResetSkillControllers();
        // Effects that end lower what they have raised.
        (isInvincible, isImmuneCC, isAllEvade) = (0, 0, 0);
        hitSkillList.Clear();
        StopDisplacement();
        graphic.LocalPosition = Vector3.Zero;
        enemies.Clear();
        target = null;
        ResetCapstoneICD();
    }

    public virtual void Move() { }

    public virtual void Attack() { }

    /// <summary>Takes a nearer target than the present one.</summary>
    public void SetTarget(Character attackTarget)
    {
        if (!target.Exists()
            || Vector3.DistanceSquared(Position, attackTarget.Position) < Vector3.DistanceSquared(Position, target.Position))
            target = attackTarget;
    }

    public float GetAttackRange() => weaponSkill.Exists() ? weaponSkill.GetSkillRange() : stats.GetStat(StatType.SkillRange).ToFloat();

    protected override void Wake() => FindParts();

    protected override void FrameStep()
    {
        if (!isInit || isDead)
            return;
        var seconds = World.DeltaTime;
        _CheckSkillEffects(seconds);
        if (fxHitCooltime > 0)
            fxHitCooltime -= seconds;
        stats.SetShieldDuration(seconds);
    }

    protected override void Deactivated()
    {
        _elementalHitVisuals.Clear();
        isInit = false;
        if (Session.IsRunning)
        {
            DamageAccumulator.Instance.DiscardTarget(this);
            ObjectPoolManager.Instance.ReleaseObject(PoolType.IngamePool, Object);
        }
    }

    protected override void Destroyed() => hitSkillList.Clear();

    private void FindParts()
    {
        rb ??= Get<Body>();
        boxCollider ??= Get<BoxCollider>();
        graphic ??= Object.Find("Graphic") ?? Object.AddChild("Graphic");
        animator ??= graphic.Get<PuppetView>() ?? graphic.Add<PuppetView>();
        base_model_mat ??= new Character_MaterialSetting(animator);
        hpPos ??= Object.Find("HPPos");
        hitPos ??= Object.Find("HitPos") ?? Object.AddChild("HitPos");
    }
}
