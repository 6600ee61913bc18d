namespace Quorvane.Combat;

public sealed partial class CharacterStat
{
    /// <summary>Shared by all who have had no shield yet: a crowd then needn't be looked through one by one.</summary>
    private static readonly List<ShieldData> NoShields = [];

    /// <summary>In ascending order of the time left, so permanent ones are spent first.</summary>
    public IReadOnlyList<ShieldData> Shields => _shields;

    private List<ShieldData> _shields = NoShields;

    private BigNumber _totalShield;
    private BigNumber _mostShield;
    private BigNumber _hitBlockCount;

    public BigNumber TotalShield
    {
        get => _totalShield;
        private set
        {
            _totalShield = BigNumber.Max(0, value);
            _mostShield = BigNumber.Max(_mostShield, _totalShield);
        }
    }

    /// <summary>The part that is left of the hit points and the most shield of this life together.</summary>
    public float PartWithShield => Stat[StatType.Hp] + _mostShield is var most && most > 0 ? ((_currentHp + _totalShield) / most).ToFloat() : 0;

    /// <summary>Hits that will still be blocked whole.</summary>
    public BigNumber HitBlockCount
    {
        get => _hitBlockCount;
        private set => _hitBlockCount = BigNumber.Max(0, value);
    }

    /// <summary>Gives a skill's shield, or renews it; with <paramref name="isAddShieldAmount"/> the amounts add up.</summary>
    public void AddShield(SkillName skill, float duration, BigNumber amount, BigNumber maxAmount, bool isAddShieldAmount)
    {
        amount *= 1 + Stat[StatType.Shield_IncreaseAmount];
        if (_shields == NoShields)
            _shields = [];
        var shield = _shields.Find(own => own.Skill == skill);
        if (shield is null)
            _shields.Add(shield = new ShieldData(skill));
        if (isAddShieldAmount)
            shield.AddShield(duration, amount, maxAmount);
        else
            shield.Set(duration, amount, maxAmount);
        // Unlike List.Sort, this keeps the order of those that end together.
        _shields = [.. _shields.OrderBy(static own => own.Duration)];
        CalcTotalShield();
        foreach (var answering in owner.Answering<IShielded>())
            answering.Shielded(amount);
        owner.ShowShieldEffect(true);
    }

    public void RemoveShield(ShieldData shield)
    {
        _shields.Remove(shield);
        CalcTotalShield();
        if (_shields.Count > 0)
            return;
        foreach (var skill in owner.Answering<IShieldLost>())
            skill.ShieldLost();
        ToggleShieldEffect();
    }

    public void RemoveAllShields()
    {
        for (var i = _shields.Count - 1; i >= 0 && i < _shields.Count; i--)
            RemoveShield(_shields[i]);
    }

    public void CalcTotalShield()
    {
        BigNumber total = 0;
        foreach (var shield in _shields)
            total += shield.Amount;
        TotalShield = total;
    }

    /// <summary>Counts the shields' time down.</summary>
    public void SetShieldDuration(float seconds)
    {
        for (var i = _shields.Count - 1; i >= 0; i--)
        {
            if (i >= _shields.Count || _shields[i].Duration <= 0)
                continue;
            _shields[i].Duration -= seconds;
            if (_shields[i].Duration <= 0)
                RemoveShield(_shields[i]);
        }
    }

    public void SetHitBlock(BigNumber amount, bool isAdd)
    {
        HitBlockCount = isAdd ? HitBlockCount + amount : amount;
        ToggleShieldEffect();
    }

    public void ToggleShieldEffect() => owner.ShowShieldEffect(_shields.Count > 0 || HitBlockCount > 0);
}
