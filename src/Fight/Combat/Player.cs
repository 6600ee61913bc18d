namespace Quorvane.Combat;

/// <summary>The hero that the player steers, and the opponent in a battle of two players.</summary>
public sealed partial class Player : Character
{
    private const float PvpGaugeFactor = 3;
    private const float SpiritTurnSpeed = 30;
    private const int CrowdForUltimate = 20;

    /// <summary>Share of hit points below which auto-play holds nothing back.</summary>
    private const float EmergencyHealthShare = 0.3f;

    public PlayerState PlayerState = new();
    public DetectCollider DetectCollider = null!;

    /// <summary>Whom the player aims at.</summary>
    public Character? AimedTarget;

    public SkillDamageMeter SkillDamageMeter = new();

    public bool IsPressedKeyboardForMove;
    public bool IsPressedJoystick;

    /// <summary>The ground under the player's finger.</summary>
    public Vector3 JoystickTouchPos;

    /// <summary>Where to go or aim; zero or of length 1.</summary>
    public Vector3 JoystickDragDir;

    private readonly Dictionary<SkillName, LoadoutSkill> _stoneSkills = [];
    private Routine? _experienceRoutine;
    private Routine? _cleanupRoutine;

    public bool IsPressedForMove => IsPressedKeyboardForMove || IsPressedJoystick;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        OffscreenIndicator = type == CharacterType.Player_Enemy ? "atlas_main_icon_pvp" : null;
        SetCoroutines();
        PlayerState.CurrentLuckyCoin += Stats.GetStat(StatType.StartLuck).ToInt();
    }

    public override void ResetState()
    {
        base.ResetState();
        StopAllRoutines();
        PlayerState = new PlayerState();
        StopWalking();
        (IsPressedJoystick, JoystickTouchPos) = (false, Vector3.Zero);
        Object.LocalScale = Vector3.One;
        (StartLevelUpAnimation, IsPlayingUltimate) = (false, false);
        ResetElementals();
        ResetRelics();
        _stoneSkills.Clear();
        ExpQueue.Clear();
        DetectCollider = DetectCollider.Exists() ? DetectCollider : DetectCollider.Create(this);
        DetectCollider.Object.IsActive = true;
    }

    /// <summary>Starts the hero's routines; called again after a revival.</summary>
    public void SetCoroutines()
    {
        _experienceRoutine?.Stop();
        _cleanupRoutine?.Stop();
        _experienceRoutine = StartRoutine(CountExperience());
        _cleanupRoutine = StartRoutine(ForgetDeadEnemies());
        StartHpRegen();
    }

    public void SetRange() => DetectCollider.SetRange();

    public void AddLuckyCoin(int amount) => PlayerState.CurrentLuckyCoin += amount;

    /// <summary>The caller must check that there are enough.</summary>
    public void UseLuckyCoin(int amount) => PlayerState.CurrentLuckyCoin -= amount;

    public int GetLuckyCoin(bool getHiddenPoint) =>
        PlayerState.CurrentLuckyCoin + (getHiddenPoint ? Battle?.GetHiddenLuckyPoint() ?? 0 : 0);

    /// <summary>What a spirit stone multiplies the skill's base stats by; 1 without one.</summary>
    public float GetEquipStoneValue(SkillName skill) => _stoneSkills.TryGetValue(skill, out var stone) ? stone.Value : 1;

    /// <summary>The tier of the spirit stone that gives the skill; 0 without one.</summary>
    public int GetEquipStoneTier(SkillName skill) => (int)(_stoneSkills.GetValueOrDefault(skill).Tier ?? 0);

    public void PlayerTalking(PlayerTalkingType type) =>
        Battle?.Screen?.Talk(this, "main_player_talking_" + type.ToString().ToLowerInvariant());

    /// <summary>Revives a fallen hero at full health.</summary>
    public void Revive()
    {
        ReviveState();
        Stats.ToggleShieldEffect();
        Stats.CurrentHp = Stats.GetStat(StatType.Hp);
        Animator.Play(Motion.Idle);
        SetCoroutines();
    }

    /// <summary>For a strike of any of his weapons. He keeps facing his own target, or he would turn back and forth between theirs.</summary>
    public void PlayAttackAnimation()
    {
        if (Animator.Motion is not (Motion.Cast or Motion.Death))
            Animator.Play(PlayerState.EquipWeaponType is SkillName.Arrow ? Motion.Shoot : Motion.Strike);
    }

    public override bool Damaged(DamageInfo hit)
    {
        if (hit.Attacker != this)
            Battle?.Sound?.PlaySound(SFXType.Damaged, true);
        return base.Damaged(hit);
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        // In the very first chapter the hero fights on without hit points.
        if (IsDead || Battle is not { IsBattleEnd: false } battle || battle.IsFirstChapter)
            return;
        base.Dead(attacker, damageInfo, true);
        Animator.Speed = 1;
        Animator.Play(Motion.Death);
        if (battle.IsMainBattleMode)
            KnockbackAllEnemies(1, true);
        if (battle.Player == this)
        {
            battle.Screen?.SetDamagedVignette();
            battle.Camera?.ShakeCamera(0.5f, 0.5f);
        }
        if (battle is IPvpBattle pvp)
        {
            pvp.EndRound(this);
        }
        else if (battle.Player == this)
        {
            battle.IsReasonIsDead = true;
            battle.EndGame(false, false, 1);
        }
        battle.Sound?.PlaySound(SFXType.Dead);
    }

    protected override void Wake()
    {
        base.Wake();
        Object.Add(_aimLine);
        Object.AddChild("AimMark").Add(_aimMark);
    }

    protected override void Activated()
    {
        if (IsInit)
            SetCoroutines();
    }

    protected override void FrameStep()
    {
        if (IsDead || Battle is not { IsBattleEnd: false })
            HideAim();
        if (IsDead || Battle is not { } battle)
            return;
        // Effects such as "Ghost" only run out during a fight, so he would stay half transparent after it. A pause freezes him in mid-step.
        if (!battle.IsBattleStart)
        {
            Stand();
            SetOpacity(1);
        }
        if (battle.IsBattleStop())
            return;
        base.FrameStep();
        Move();
        var seconds = World.DeltaTime;
        AddRageSeconds(battle.BattleContents == BattleContents.PVP ? PvpGaugeFactor * seconds : seconds, true);
        if (Elementals.Count > 0)
            ElementalParent.LocalYaw += SpiritTurnSpeed * seconds;
        Aim(battle);
        Target = AimedTarget.Exists() ? AimedTarget : WeaponSkill?.FirstTarget ?? Target;
        Turn(seconds);
        if (battle.IsUltimateAutomatic && GetRageShare() >= 1 && IsUltimateWorthIt())
            UseUltimateSkill();
    }

    protected override void Destroyed()
    {
        if (DetectCollider.Exists())
            DetectCollider.Object.Destroy();
        base.Destroyed();
    }

    /// <summary>For auto-play: worth it against a boss, a super elite or a crowd. At low health any enemy will do, but no obelisk or chest.</summary>
    private bool IsUltimateWorthIt()
    {
        var isAnyoneWorthIt = Enemies.Count >= CrowdForUltimate || Stats.HealthShare < EmergencyHealthShare;
        foreach (var enemy in Enemies)
        {
            if (enemy is { IsDead: false, IsInvincible: false }
                && (enemy.Type is CharacterType.Monster_Boss or CharacterType.Monster_SuperElite || isAnyoneWorthIt && !enemy.CheckIsFixedObject()))
                return true;
        }
        return false;
    }

    private IEnumerator<Wait> ForgetDeadEnemies()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            Enemies.RemoveAll(static enemy => !enemy.Exists() || enemy.IsDead);
        }
    }
}
