/*
 * Controls the hero's life in a battle: setup, the work of each frame, attack poses, death and
 * revival. ResetState clears what belongs to one battle, InitCharacter starts the routines, and
 * SetLoadout then equips the hero. Each frame, FrameStep moves the hero, fills the ultimate gauge,
 * turns the spirits, aims and picks a target, in that order. Input arrives through the public
 * joystick and keyboard fields, which walking and aiming both read.
 */
namespace Quorvane.Combat;

/// <summary>The hero that the player steers, and the opponent in a battle of two players.</summary>
public sealed partial class Player : Character
{
    private const float PvpGaugeFactor = 3;
    private const float SpiritTurn = 30;
    /// <summary>
    /// Compared with the size of the enemies list when auto play decides on the ultimate.
    /// </summary>
    private const int CrowdForUltimate = 20;

    public PlayerState playerState = new();
    public DetectCollider detectCollider = null!;

    /// <summary>Whom the player aims at.</summary>
    public Character? aimedTarget;

    public SkillDamageMeter skillDamageMeter = new();

    public bool isPressedKeyboardForMove;
    public bool isPressedJoystick;

    /// <summary>The ground under the player's finger.</summary>
    public Vector3 joystickTouchPos;

    /// <summary>Where to go or aim; zero or of length 1.</summary>
    public Vector3 joystickDragDir;

    /// <summary>Points on the ground where the hero aims.</summary>
    private SpriteView _attackDirArrow = null!;

    /// <summary>
    /// Filled by SetLoadout and emptied by ResetState.
    /// </summary>
    private readonly Dictionary<SkillName, float> _equipstoneStatValues = [];
    private readonly Dictionary<SkillName, int> _equipstoneTiers = [];
    /// <summary>
    /// Both routines are remembered so that SetCoroutines can stop them before it starts new ones.
    /// </summary>
    private Routine? _counting;
    private Routine? _cleaning;

    public bool isMoving { get; private set; }

    public bool IsPressedForMove => isPressedKeyboardForMove || isPressedJoystick;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        offscreenIndicator = type == CharacterType.Player_Enemy ? "atlas_main_icon_pvp" : null;
        SetCoroutines();
        // Adds to the coins rather than setting them, and comes after the base call, which is
        // given the type and key.
        playerState.currentLuckyCoin += stats.GetStat(StatType.StartLuck).ToInt();
    }

    public override void ResetState()
    {
        base.ResetState();
        // A routine stopped halfway doesn't reach the lines that clear its flags. That is why the
        // level-up and ultimate flags are reset below; left set, they would block counting and the
        // next ultimate.
        StopAllRoutines();
        playerState = new PlayerState();
        Object.LocalScale = Vector3.One;
        (startLevelupAnimation, isPlayingUltimate) = (false, false);
        ResetElementals();
        ResetRelics();
        _equipstoneStatValues.Clear();
        _equipstoneTiers.Clear();
        exp_queue.Clear();
        // The collider outlives a reset and is created anew just when it is gone. SetRange and Aim
        // use it without a check, so this must have run before them.
        detectCollider = detectCollider.Exists() ? detectCollider : DetectCollider.Create(this);
        detectCollider.Object.IsActive = true;
    }

    /// <summary>Starts what the hero does over time; again after a revival.</summary>
    public void SetCoroutines()
    {
        // Without these stops, a second call would leave two counting routines working on the same
        // queue.
        _counting?.Stop();
        _cleaning?.Stop();
        _counting = StartRoutine(CountExperience());
        _cleaning = StartRoutine(ForgetDeadEnemies());
        StartHpRegen();
    }

    public void SetRange() => detectCollider.SetRange();

    public void AddLuckyCoin(int amount) => playerState.currentLuckyCoin += amount;

    /// <summary>The caller has made sure that there are enough.</summary>
    public void UseLuckyCoin(int amount) => playerState.currentLuckyCoin -= amount;

    /// <summary>
    /// Hidden points come from the battle and add to the coins for this answer alone; they are not
    /// stored, and without a battle they are 0.
    /// </summary>
    public int GetLuckyCoin(bool getHiddenPoint) =>
        playerState.currentLuckyCoin + (getHiddenPoint ? Battle?.GetHiddenLuckyPoint() ?? 0 : 0);

    /// <summary>What a spirit stone multiplies the skill's base stats by; 1 without one.</summary>
    public float GetEquipstoneValue(SkillName skill) => _equipstoneStatValues.GetValueOrDefault(skill, 1);

    /// <summary>The tier of the spirit stone that gives the skill; 0 without one.</summary>
    public int GetEquipstoneTier(SkillName skill) => _equipstoneTiers.GetValueOrDefault(skill);

    public void PlayerTalking(PlayerTalkingType type) =>
        Battle?.Screen?.Talk(this, "main_player_talking_" + type.ToString().ToLowerInvariant());

    /// <summary>A fallen hero stands again, in full health.</summary>
    public void GetUp()
    {
        ReviveState();
        stats.currentHP = stats.GetStat(StatType.Hp);
        animator.Trigger("Idle");
        SetCoroutines();
    }

    /// <summary>Strikes the pose of an attack and turns to its target.</summary>
    public void PlayAttackAnimation(Vector3 targetPos)
    {
        // An attack must not cut off the ultimate, a dash or the fall of a dead hero.
        if (animator.State is not ("Ultimate" or "Dash" or "Dead"))
            animator.Trigger(AttackPose(playerState.equipWeaponType));
        // With the joystick held, the side is left to walking or aiming.
        if (!isPressedJoystick)
            SetSide(targetPos - Position);
    }

    public override bool Damaged(DamageInfo damage)
    {
        // Damage that the hero does to itself makes no sound here.
        if (damage.attacker != this)
            Battle?.Sound?.PlaySound(SFXType.Damaged, true);
        return base.Damaged(damage);
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        // In the very first chapter the hero fights on without hit points.
        if (isDead || Battle is not { } battle || (battle.battleContents == BattleContents.MainStage && battle.GetConvertBattleLevel() == 0))
            return;
        // Passes true for the reward whatever the caller gave.
        base.Dead(attacker, damageInfo, true);
        animator.Speed = 1;
        animator.Trigger("Dead");
        if (battle.isMainBattleMode)
            KnockbackAllEnemies(1, true);
        if (battle.player == this)
        {
            battle.Screen?.SetDamagedVignette();
            battle.Camera?.ShakeCamera(0.5f, 0.5f);
        }
        // A battle of two players ends the round for whichever of them fell. Otherwise the game
        // ends just for the battle's own hero; the death of another Player doesn't end it here.
        if (battle is IPvpBattle pvp)
        {
            pvp.EndRound(this);
        }
        else if (battle.player == this)
        {
            battle.isReasonIsDead = true;
            battle.EndGame(false, false, 1);
        }
        battle.Sound?.PlaySound(SFXType.Dead);
    }

    protected override void Wake()
    {
        base.Wake();
        var pivot = Object.AddChild("AttackDirArrow");
        // Lies 3 units off the pivot, so turning the pivot in Aim swings the arrow around the
        // hero. It stays hidden until Aim enables it.
        _attackDirArrow = new SpriteView { Sprite = "aim", IsFlat = true, Offset = new Vector3(0, 0, 3), Enabled = false };
        pivot.Add(_attackDirArrow);
    }

    protected override void Activated()
    {
        // Before InitCharacter there is nothing to start; that method starts the routines itself.
        if (isInit)
            SetCoroutines();
    }

    protected override void FrameStep()
    {
        // A dead hero or a stopped battle skips the whole frame: no walking, no gauge and no
        // aiming.
        if (isDead || Battle is not { } battle || battle.IsBattleStop())
            return;
        base.FrameStep();
        Move();
        var seconds = World.DeltaTime;
        // The gauge fills with time, three times as fast in a battle of two players.
        AddUltimateGuage(battle.battleContents == BattleContents.PVP ? PvpGaugeFactor * seconds : seconds, true);
        if (elementals.Count > 0)
            elementalParent.LocalYaw += SpiritTurn * seconds;
        Aim(battle);
        // The player's own choice comes first, then the weapon's first target; with neither, the
        // earlier target stays.
        target = aimedTarget.Exists() ? aimedTarget : (weaponSkill as IWeaponTargets)?.FirstTarget ?? target;
        // Runs after Move and so overrides the side that walking set: the hero faces its target
        // even while it walks away.
        if (!isPressedJoystick && target.Exists())
            SetSide(target.Position - Position);
        // UseUltimateSkill checks the gauge again, along with stuns and the end of the battle.
        if (battle.IsAutoPlayMode && enemies.Count >= CrowdForUltimate && GetUltimateGuage() >= 1)
            UseUltimateSkill();
    }

    protected override void Destroyed()
    {
        if (detectCollider.Exists())
            detectCollider.Object.Destroy();
        base.Destroyed();
    }

    /// <summary>
    /// A weapon without a pose of its own is swung like a sword.
    /// </summary>
    private static string AttackPose(SkillName weapon) => weapon switch
    {
        SkillName.Arrow => "Attack_Bow",
        SkillName.Shield => "Attack_Shield",
        SkillName.Dagger => "Attack_Dagger",
        _ => "Attack_Sword",
    };

    /// <summary>
    /// In move mode the drag direction steers the hero, so the aimed target is dropped and the
    /// arrow hidden. Otherwise an aimed target takes precedence over the drag.
    /// </summary>
    private void Aim(IBattle battle)
    {
        if (battle.moveMode)
            aimedTarget = null;
        detectCollider.ShowsRange = !battle.moveMode && isPressedJoystick;
        var direction = aimedTarget.Exists() ? aimedTarget.Position - Position : joystickDragDir;
        // Guards against a direction of nearly zero length, which has no usable angle for the
        // arrow.
        var isAiming = !battle.moveMode && direction.LengthSquared() > 0.001f;
        _attackDirArrow.Enabled = isAiming;
        if (!isAiming)
            return;
        _attackDirArrow.Object.LocalYaw = Flat.YawOf(direction);
        SetSide(direction);
    }

    /// <summary>
    /// Clears the list once a second, so until the next pass enemies can still hold dead or
    /// destroyed ones, and its count can be too high.
    /// </summary>
    private IEnumerator<Wait> ForgetDeadEnemies()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            enemies.RemoveAll(static enemy => !enemy.Exists() || enemy.isDead);
        }
    }
}
