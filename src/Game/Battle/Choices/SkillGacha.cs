namespace Quorvane.Battle;

/// <summary>Slot machines that may turn lucky coins into skills, one per tier. Only one runs at a time, and it holds choices back.</summary>
public sealed class SkillGacha
{
    public SkillGacha(BattleManager battle)
    {
        Battle = battle;
        Machines = [new(this, Tier.D, 20, 1), new(this, Tier.A, 10, 0.4f), new(this, Tier.SS, 5, 0.05f)];
    }

    public BattleManager Battle { get; }

    public IReadOnlyList<SkillGachaMachine> Machines { get; }

    /// <summary>A machine is running.</summary>
    public bool IsPlayingGacha
    {
        get => Battle.Choices.IsHeld;
        internal set => Battle.Choices.IsHeld = value;
    }
}

/// <summary>One machine. Each roll costs more than the last, and each failure raises the chance of the next.</summary>
public sealed class SkillGachaMachine(SkillGacha gacha, Tier tier, int limit, float chance)
{
    private const int FirstPrice = 20;
    private const int PriceStep = 10;

    private int _fails;
    private (int SkillCount, bool HasSkillLeft) _lastCheck = (-1, false);

    public Tier Tier => tier;

    /// <summary>Rolls in one battle.</summary>
    public int Limit { get; } = limit;

    public int Remaining { get; private set; } = limit;

    public float Chance => chance;

    /// <summary>What the failures so far have added.</summary>
    public float BonusChance => chance / 10 * _fails;

    public int Price => FirstPrice + PriceStep * (Limit - Remaining);

    /// <summary>What the current or last roll has won; null for a failure.</summary>
    public SkillData? WonSkill { get; private set; }

    /// <summary>Paid for, but not yet finished.</summary>
    public bool IsRolling { get; private set; }

    private Player? Hero => gacha.Battle.Player;

    public bool CanPay => Hero?.GetLuckyCoin(false) >= Price;

    /// <summary>Whether there is a skill left to learn here, and a roll left to win it.</summary>
    public bool IsOpen
    {
        get
        {
            if (Hero is { OwnSkills.Count: var skillCount } && skillCount != _lastCheck.SkillCount)
                _lastCheck = (skillCount, DrawSkill() is not null);
            return Remaining > 0 && _lastCheck.HasSkillLeft;
        }
    }

    /// <summary>Pays and draws. The hero gets what he won when the reel stops.</summary>
    public bool RollSkill()
    {
        if (gacha.IsPlayingGacha || gacha.Battle.IsBattleStop() || Remaining < 1 || !CanPay || DrawSkill() is not { } skill)
            return false;
        Hero!.UseLuckyCoin(Price);
        Remaining--;
        WonSkill = Gambler.Gamble(chance + BonusChance) ? skill : null;
        gacha.IsPlayingGacha = IsRolling = true;
        return true;
    }

    /// <summary>Grants what was won. Call when the reel stops or is hidden, so that no paid roll is lost.</summary>
    public void Finish()
    {
        if (!IsRolling)
            return;
        gacha.IsPlayingGacha = IsRolling = false;
        if (WonSkill is null)
            _fails++;
        else if (!gacha.Battle.IsBattleEnd)
            Hero?.AddSkill(WonSkill.Clone(), 1);
    }

    private SkillData? DrawSkill() => gacha.Battle.SkillManager.GetSkillCards(Hero!,
        new SkillCardRequest(Hero!, 1) { IgnoresLevel = true, Tier = (int)tier }).FirstOrDefault();
}
