using SkiaSharp;

namespace Quorvane.Battle;

/// <summary>An item on the field: it falls, bounces, waits for a fighter to come near, flies to him and takes effect.</summary>
public sealed class DroppedItem : Component
{
    private const float FallHeight = 25;
    private const float FallSpeed = 50;
    private const float Gravity = 10;
    private const float BounceTimeScale = 2;
    private const float RestTime = 0.1f;
    private const int MaxBounces = 2;
    private const float StepBackDistance = 1.5f;
    private const float StepBackTime = 0.1f;
    private const float FlightAcceleration = 50;
    private const float CollectDistance = 0.5f;

    private BigNumber _amount;
    private bool _isAlreadyDropped;
    private bool _isAutoGet;
    private bool _isMovingToOwner;
    private Phase _phase;
    private float _time;
    private float _groundHeight;
    private int _bounces;
    private Vector3 _velocity;
    private Vector3 _flightStart;
    private Vector3 _stepBackTarget;
    private SceneObject? _owner;

    private enum Phase { Falling, Bouncing, Resting, Waiting, SteppingBack, Flying }

    public SpriteView Icon { get; init; } = null!;

    public DropItemType Type { get; private set; }

    /// <summary>Whether it can be picked up.</summary>
    public bool CanRangePickup => _phase == Phase.Waiting && !_isMovingToOwner;

    public static void Register(TemplateStore templates) => templates.Register(nameof(DroppedItem), dropped =>
    {
        var icon = new SpriteView { Order = 2 };
        dropped.Add(icon);
        dropped.Add(new DroppedItem { Icon = icon });
    });

    /// <summary>Call before activating the item.</summary>
    public void InitItem(DropItemType type, BigNumber amount, bool alreadyDropped, bool isAutoGet)
    {
        (Type, _amount, _isAlreadyDropped, _isAutoGet) = (type, amount, alreadyDropped, isAutoGet);
        (_isMovingToOwner, _owner) = (false, null);
        var style = DropStyle.Of(type, BattleManager.Instance?.Player);
        (Icon.Sprite, Icon.Size, Icon.Tint, Icon.Offset) = (style.Sprite, style.Size, style.Tint, Vector3.Zero);
    }

    /// <summary>Sends it to a fighter; only the first call counts.</summary>
    public void SetOwner(Character owner)
    {
        if (!owner.Exists() || _isMovingToOwner)
            return;
        (_isMovingToOwner, _owner, _phase, _time) = (true, owner.HitPos, Phase.SteppingBack, 0);
        _flightStart = Object.Position;
        var away = _flightStart - _owner.Position;
        var distance = away.Length();
        _stepBackTarget = distance > 0.00001f ? _flightStart + away * (StepBackDistance / distance) : _flightStart;
    }

    protected override void Activated()
    {
        if (_isAlreadyDropped)
        {
            StartBouncing();
            return;
        }
        _phase = Phase.Falling;
        Icon.Offset = new Vector3(0, FallHeight, 0);
    }

    protected override void FrameStep()
    {
        var seconds = World.DeltaTime;
        switch (_phase)
        {
            case Phase.Falling:
                Icon.Offset = Icon.Offset with { Y = Math.Max(0, Icon.Offset.Y - FallSpeed * seconds) };
                if (Icon.Offset.Y == 0)
                    StartBouncing();
                break;
            case Phase.Bouncing:
                Bounce(seconds);
                break;
            case Phase.Resting:
                if ((_time += seconds) >= RestTime)
                    StartWaiting();
                break;
            case Phase.SteppingBack:
                _time += seconds;
                var progress = Math.Min(_time / StepBackTime, 1);
                Object.Position = Vector3.Lerp(_flightStart, _stepBackTarget, progress * progress * (3 - 2 * progress));
                if (progress >= 1)
                    (_phase, _time) = (Phase.Flying, 0);
                break;
            case Phase.Flying:
                Fly(seconds);
                break;
        }
    }

    protected override void Deactivated()
    {
        if (BattleManager.Instance is { } battle)
        {
            battle.DropItems.Remove(this);
            battle.AugmentTokens.Remove(this);
        }
        (_isMovingToOwner, _owner) = (false, null);
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }

    private static SFXType SoundOf(DropItemType type) => type switch
    {
        DropItemType.EXP_small or DropItemType.EXP_medium or DropItemType.EXP_large => SFXType.ui_soul_02,
        DropItemType.LifeOrb => SFXType.Heal,
        DropItemType.OrbOfPower => SFXType.powerup,
        DropItemType.Roulette or DropItemType.Augment or DropItemType.BossSkillBox_0 or DropItemType.BossSkillBox_1 => SFXType.ShowItemUI,
        _ => SFXType.UI_Get,
    };

    private void StartBouncing()
    {
        (_phase, _bounces, _groundHeight) = (Phase.Bouncing, 0, Object.Position.Y);
        _velocity = new Vector3(World.Random.Range(-1f, 1), World.Random.Range(3f, 4), World.Random.Range(-1f, 1));
    }

    private void Bounce(float seconds)
    {
        _velocity.Y -= Gravity * seconds;
        var position = Object.Position + _velocity * (seconds * BounceTimeScale);
        if (position.Y <= _groundHeight)
        {
            position.Y = _groundHeight;
            if (_bounces++ == MaxBounces)
                (_phase, _time) = (Phase.Resting, 0);
            _velocity.Y = -_velocity.Y / 2;
        }
        Object.Position = position;
    }

    private void StartWaiting()
    {
        _phase = Phase.Waiting;
        if (_isAutoGet && BattleManager.Instance?.Player is { } hero)
            SetOwner(hero);
    }

    private void Fly(float seconds)
    {
        if (!_owner.Exists() || !_owner.IsActiveInScene)
        {
            _isMovingToOwner = false;
            StartWaiting();
            return;
        }
        _time += seconds * FlightAcceleration;
        Object.Position = Flat.MoveTowards(Object.Position, _owner.Position, _time * seconds);
        if (Vector3.DistanceSquared(Object.Position, _owner.Position) > CollectDistance * CollectDistance)
            return;
        if (BattleManager.Instance is { } battle)
            Collect(battle);
        Object.IsActive = false;
    }

    private void Collect(BattleManager battle)
    {
        if (battle.Player is not { } hero)
            return;
        battle.Sound?.PlaySound(SoundOf(Type));
        switch (Type)
        {
            case DropItemType.EXP_small or DropItemType.EXP_medium or DropItemType.EXP_large:
                hero.AddExp(_amount);
                break;
            case DropItemType.LuckyCoin:
                hero.AddLuckyCoin(_amount.ToInt());
                break;
            case DropItemType.LifeOrb:
                hero.GetLifeOrb();
                break;
            case DropItemType.OrbOfPower:
                battle.StunAllEnemies(5);
                break;
            case DropItemType.Roulette:
                battle.Choices.Add(new RouletteChoice());
                break;
            case DropItemType.Augment:
                battle.Choices.Add(new AugmentChoice(isFirstPick: false));
                break;
            case DropItemType.BossSkillBox_0:
                battle.Choices.Add(new SkillBookChoice(Tier.A));
                break;
            case DropItemType.BossSkillBox_1:
                battle.Choices.Add(new SkillBookChoice(Tier.SSS));
                break;
            case DropItemType.Weapon:
                hero.Stats.AddBaseStat(StatType.WeaponCount_Flat, 1);
                break;
        }
    }
}

/// <summary>How a drop looks.</summary>
internal readonly record struct DropStyle(string Sprite, float Size, SKColor Tint)
{
    public static DropStyle Of(DropItemType type, Player? hero) => type switch
    {
        DropItemType.EXP_small => White("drop_exp", 0.7f),
        DropItemType.EXP_medium => White("drop_exp", 0.9f),
        DropItemType.EXP_large => White("drop_exp", 1.2f),
        DropItemType.LuckyCoin => White("atlas_main_icon_luckycoin"),
        DropItemType.Gem => White("atlas_main_icon_gem"),
        DropItemType.EquipStone => White("atlas_main_icon_equipstone"),
        DropItemType.LifeOrb => White("ItemIcon_Heart_Red"),
        DropItemType.Gold => White("atlas_main_icon_gold"),
        DropItemType.OrbOfPower => new("ultimate", 1, SKColors.Red),
        DropItemType.Roulette => White("Dropitem_Roulette", 1),
        DropItemType.Augment => White("atlas_main_icon_PreSkillSelect", 1.2f),
        DropItemType.BossSkillBox_0 => White("ItemIcon_Book_3", 1),
        DropItemType.BossSkillBox_1 => White("ItemIcon_Book_6", 1),
        DropItemType.Weapon => White(hero?.PlayerState.WeaponKey.ToString() ?? "", 0.5f),
        _ => default,
    };

    private static DropStyle White(string sprite, float size = 0.7f) => new(sprite, size, SKColors.White);
}
