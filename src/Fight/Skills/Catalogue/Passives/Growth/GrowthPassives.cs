namespace Quorvane;

// Skills that adjust their owner's stats during the battle.

public sealed class Radiance() : KillGrowth(StatType.Hp_Mult);
public sealed class AbyssalDescent() : KillGrowth(StatType.Attack_Mult);

public sealed class ShieldBash() : WhileShielded(StatType.Attack_Mult);

public sealed class Revenge : StatsPerLostHealth;

/// <summary>Grants its stats at full health.</summary>
public sealed class ColdBlood : HealthWatcher
{
    protected override void HealthChanged()
    {
        if (HealthShare >= 1)
            ApplySkillStatAll(Owner, forceApply: true);
        else
            RemoveSkillStat(Owner);
    }
}

/// <summary>Grants its stats at half health or less.</summary>
public sealed class Berserker : HealthWatcher
{
    private const float HealthThreshold = 0.5f;

    private SceneObject? _flames;

    public override void UpdateSkillStat()
    {
        if (HealthShare <= HealthThreshold)
            ApplySkillStatAll(Owner, forceApply: true);
    }

    protected override void HealthChanged()
    {
        var isBerserk = HealthShare <= HealthThreshold;
        if (isBerserk)
            ApplySkillStatAll(Owner, forceApply: true);
        else
            RemoveSkillStat(Owner);
        if (isBerserk && !Owner.IsDead)
            _flames = Owner.ShowSkillEffect("Berserker");
        else
            Owner.HideEffect(_flames);
    }

    protected override void Destroyed()
    {
        Owner.HideEffect(_flames);
        base.Destroyed();
    }
}

public sealed class Acceleration() : StatOfSpeed(StatType.Weapon_AttackSpeed);
public sealed class Warpath() : StatOfSpeed(StatType.Attack_Mult);

/// <summary>Grants its stats once per weapon object.</summary>
public sealed class Asura : SkillController
{
    private int _previousWeaponCount;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner.WeaponSkill?.Weapons.Count is not { } count || count == _previousWeaponCount)
            return;
        _previousWeaponCount = count;
        ApplySkillStatAll(Owner, count, true);
    }
}

/// <summary>Gives lucky coins, which raise critical chance. The bonus keeps its highest value until all coins are spent.</summary>
public sealed class GoldenKnuckle : LuckBringer
{
    private const int MaxCoins = 100;

    private int _previousCoin;

    public override ShownValue[] ShownValues => [ValueOf(StatType.None), ValueOf(StatType.CritChance), new(MaxCoins)];

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner is not Player hero || hero.GetLuckyCoin(false) is var coins && coins == _previousCoin)
            return;
        _previousCoin = coins;
        if (coins > 0)
            ApplySkillStat(Owner, StatType.CritChance, Math.Min(coins, MaxCoins));
        else
            RemoveSkillStat(Owner);
    }
}

/// <summary>Gives lucky coins and makes monsters drop more.</summary>
public sealed class Alchemist : LuckBringer
{
    public float CoinDropBonus => OwnStat(StatType.TriggerChance_Mult);
}

/// <summary>Strengthens its owner every second he stands still.</summary>
public sealed class Pile : SkillController
{
    private const float FirstStackDelay = 4;

    private Vector3 _lastPosition;
    private float _timeUntilStack = FirstStackDelay;
    private int _stackCount;

    public override ShownValue[] ShownValues => [ValueOf(StatType.Attack_Mult), ValueOf(StatType.Max_SkillStack), ShownValue.Seconds(FirstStackDelay)];

    protected override void FrameStep()
    {
        base.FrameStep();
        // Dying removes the buff and starts over, just like moving.
        if (Owner.Position != _lastPosition || _stackCount > 0 && !Owner.ExistBuff(SkillEffectName.Buff_Pile))
        {
            ResetStacks();
            return;
        }
        if ((_timeUntilStack -= World.DeltaTime) > 0)
            return;
        _timeUntilStack = 1;
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Pile, Owner, 1, true) is not { } stance)
            return;
        _stackCount = stance.Count;
        ApplySkillStatAll(Owner, _stackCount, true);
    }

    private void ResetStacks()
    {
        (_lastPosition, _timeUntilStack) = (Owner.Position, FirstStackDelay);
        if (_stackCount == 0)
            return;
        _stackCount = 0;
        RemoveSkillStat(Owner);
        RemoveEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Pile, Owner);
    }
}
