using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>
/// Any fighter in a battle, including chests, obelisks and projectiles that can be shot down.
/// All hits, heals, buffs and moves go through it.
/// </summary>
public partial class Character : Component
{
    public CharacterType Type;
    public Character? Target;

    /// <summary>Which monster it is; 0 for heroes.</summary>
    public int Key;

    /// <summary>Carries the body and all that is seen on it; lifted when the fighter is thrown into the air.</summary>
    public SceneObject Graphic = null!;

    /// <summary>The body. Without a window it is plain data that nothing draws.</summary>
    public FigureView Animator = null!;

    /// <summary>What colors the body.</summary>
    public CharacterMaterialSetting BaseModelMat = null!;

    /// <summary>Where skills start and strike, however high the body is in the air.</summary>
    public SceneObject HitPos = null!;

    /// <summary>Above the body; holds the hit-point bar. Without it there is none.</summary>
    public SceneObject? HpPos;

    public Body? Body;
    public BoxCollider? BoxCollider;
    public Vector3 CurrentMoveDirection;

    /// <summary>Set up and in the battle; hits and updates are ignored otherwise.</summary>
    public bool IsInit;

    public bool IsDead;

    /// <summary>Counts of active sources: each adds 1, and takes it back when it ends.</summary>
    public int Invincibilities;
    public int ControlImmunities;
    public int Evasions;

    /// <summary>A fighter who never moves, and can't be moved.</summary>
    public bool IsImmovable;

    /// <summary>Opponents within the fighter's detection range.</summary>
    public readonly List<Character> Enemies = [];

    /// <summary>Ids of the hits taken, by attacker: each attacker numbers its own.</summary>
    private readonly Dictionary<Character, HitSkillHistory> _hitsByAttacker = [];

    /// <summary>Never reset between lives: targets may still remember ids from an earlier one.</summary>
    private int _createdSkillCount;

    public Character() => (Stats, SkillsByType) = (new CharacterStat(this), new SkillArrayCache(OwnSkills));

    public CharacterStat Stats { get; }
    public bool IsMoving { get; protected set; }

    public IBattle? Battle => BattleContext.Current;

    public SkillManager? SkillManager => Battle?.SkillManager;

    public List<Character> Opponents => Battle?.GetOpponents(this) ?? [];

    /// <summary>On the ground; hits, aims and distances go by it.</summary>
    public Vector3 Position => Object.Position;

    /// <summary>The middle of the body, which may be in the air; hit effects and numbers appear there.</summary>
    public Vector3 BodyPosition => Graphic.ToWorld(BodyCenter);

    /// <summary>Also true for bosses and the arsenal's chest.</summary>
    public bool IsEliteMonster => Type
        is CharacterType.Monster_Elite or CharacterType.Monster_SuperElite or CharacterType.Monster_Boss or CharacterType.Elite_Object;

    private bool IsObjectClass => Type
        is CharacterType.Object or CharacterType.Elite_Object or CharacterType.ProjectileObject or CharacterType.Obelisk;

    /// <summary>Width in world units.</summary>
    public float BodyWidth => (BoxCollider?.Size.X ?? 1) * MathF.Abs(Object.LocalScale.X);

    public bool IsInvincible => Invincibilities > 0;
    public bool IsImmuneCC => ControlImmunities > 0;
    public bool IsAllEvade => Evasions > 0;

    /// <summary>An object on the field, or an immovable fighter.</summary>
    public bool CheckIsFixedObject() => IsImmovable || IsObjectClass;

    /// <summary>A new id for all hits of one attack or skill object.</summary>
    public int GetSkillUniqueId() => _createdSkillCount++;

    /// <summary>Starts a new life of the fighter; call before activating the object.</summary>
    public virtual void InitCharacter(CharacterType type, int key)
    {
        Type = type;
        Key = key;
        FindComponents();
        _elementalHitVisuals.Clear();
        ResetState();
        Stats.InitStat(type, key);
        IsInit = true;
    }

    public virtual void ResetState()
    {
        IsDead = false;
        (IsMoving, RageSeconds, FxHitCooltime) = (false, 0, 0);
        ResetBody();
        ResetSkillEffects(true);
        ResetSkillControllers();
        // Not earlier: ending effects lower these.
        (Invincibilities, ControlImmunities, Evasions) = (0, 0, 0);
        ForgetHits();
        StopDisplacement();
        Enemies.Clear();
        Target = null;
        ResetCapstoneIcd();
    }

    protected void Stand()
    {
        if (!IsMoving)
            return;
        IsMoving = false;
        Animator.Play(Motion.Idle);
    }

    public virtual void Move() { }

    public virtual void Attack() { }

    /// <summary>The fighter and an opponent have run into each other.</summary>
    public virtual void Touch(Character opponent)
    {
        foreach (var skill in SkillsOfType<ITouched>())
            skill.Touched(opponent);
    }

    public float GetAttackRange() => WeaponSkill.Exists() ? WeaponSkill.GetSkillRange() : Stats.GetStat(StatType.SkillRange).ToFloat();

    protected override void Wake() => FindComponents();

    protected override void FrameStep()
    {
        if (!IsInit || IsDead)
            return;
        var seconds = World.DeltaTime;
        CheckSkillEffects(seconds);
        if (FxHitCooltime > 0)
            FxHitCooltime -= seconds;
        Stats.SetShieldDuration(seconds);
    }

    protected override void Deactivated()
    {
        _elementalHitVisuals.Clear();
        IsInit = false;
        if (Session.IsRunning)
        {
            DamageAccumulator.Instance.DiscardTarget(this);
            ObjectPoolManager.Instance.ReleaseObject(Object);
        }
    }

    protected override void Destroyed() => _hitsByAttacker.Clear();

    private void FindComponents()
    {
        Body ??= Get<Body>();
        BoxCollider ??= Get<BoxCollider>();
        Graphic ??= Object.Find("Graphic") ?? Object.AddChild("Graphic");
        Animator ??= Graphic.Get<FigureView>() ?? Graphic.Add<FigureView>();
        BaseModelMat ??= new CharacterMaterialSetting(Animator);
        HpPos ??= Object.Find("HPPos");
        HitPos ??= Object.Find("HitPos") ?? Object.AddChild("HitPos");
    }
}
