namespace Quorvane;

/// <summary>A circle around a monster that affects every monster inside. Inactive while its owner can't act.</summary>
public abstract class MonsterAura : SkillController
{
    private const float ScanInterval = 0.2f;

    private readonly List<Character> _nearby = [];
    private SceneObject? _ring;
    private float _timeUntilScan;

    /// <summary>Monsters inside, as of the last scan.</summary>
    protected List<Character> Inside { get; } = [];

    protected virtual bool IsAuraActive => true;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        _ring = Object.AddChild("Ring");
        // The ring shows the aura's reach, which doesn't grow with its owner.
        (_ring.LocalPosition, _ring.LocalScale) = (-Object.LocalPosition, Vector3.One / Object.Scale.X);
        _ring.Add(new SpriteView { Sprite = "ring", Size = MonsterTemplates.RingSize * GetSkillSize(0).X, Order = -1, Opacity = 0.6f });
        _ring.IsActive = false;
    }

    /// <summary>Called on every scan for each monster inside; new ones have just entered.</summary>
    protected abstract void AffectAlly(Character ally, bool isNew);

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Battle?.IsBattleStop() != false)
            return;
        _ring!.IsActive = IsAuraActive && !CheckOwnerInability(Owner);
        if (!_ring.IsActive)
            return;
        _timeUntilScan -= World.DeltaTime;
        if (_timeUntilScan <= 0)
            Scan();
    }

    private void Scan()
    {
        _timeUntilScan = ScanInterval;
        Battle!.EnemyFinder.GetNearbyEnemiesNonAlloc(Owner.Position, GetSkillSize(0).X / 2, _nearby);
        _nearby.RemoveAll(static fighter => fighter.CheckIsFixedObject());
        foreach (var ally in _nearby)
            AffectAlly(ally, !Inside.Contains(ally));
        Inside.Clear();
        Inside.AddRange(_nearby);
    }
}

/// <summary>Heals monsters as they enter, then in pulses. Higher ranks have more hit points, so they heal a smaller share of them.</summary>
public sealed class Monster_PriestHeal : MonsterAura
{
    private BigNumber _healAmount;
    private float _interval;
    private float _timeUntilPulse;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        var healShare = owner.Type switch
        {
            CharacterType.Monster_Elite => 0.1f,
            CharacterType.Monster_SuperElite => 0.05f,
            CharacterType.Monster_Boss => 0.025f,
            _ => 1,
        };
        _healAmount = owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Recovery) * healShare;
        _interval = GetSkillStat(StatType.CastTime_Flat) is var interval and > 0 ? interval : 1;
        _timeUntilPulse = _interval;
    }

    protected override void AffectAlly(Character ally, bool isNew)
    {
        if (isNew)
            ally.Heal(_healAmount, false);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Battle is not { } battle || battle.IsBattleStop() || CheckOwnerInability(Owner))
            return;
        _timeUntilPulse -= World.DeltaTime;
        if (_timeUntilPulse > 0)
            return;
        _timeUntilPulse += _interval;
        foreach (var ally in Inside)
            ally.Heal(_healAmount, false);
    }
}

/// <summary>Strengthens the monsters around a bard while he plays, and a little longer.</summary>
public sealed class Monster_BardBuff : MonsterAura
{
    public bool IsPlaying { get; set; }

    protected override bool IsAuraActive => IsPlaying;

    protected override void AffectAlly(Character ally, bool isNew)
    {
        var wasBuffed = ally.ExistBuff(SkillEffectName.Buff_Bard);
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Bard, ally) is not { } buff || wasBuffed)
            return;
        ApplySkillStatAll(ally, forceApply: true);
        ScheduleStatRemoval(buff, ally);
    }
}
