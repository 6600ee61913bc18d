namespace Quorvane.Combat;

public sealed partial class CharacterStat
{
    /// <summary>Shared until a fighter gets its first shield, so that updating a crowd reads a single list.</summary>
    private static readonly List<ShieldData> NoShields = [];

    /// <summary>In ascending order of the time left, so permanent ones are spent first.</summary>
    public IReadOnlyList<ShieldData> Shields => _shields;

    private List<ShieldData> _shields = NoShields;

    private BigNumber _totalShield;
    private BigNumber _maxShield;
    private BigNumber _hitBlockCount;

    public BigNumber TotalShield
    {
        get => _totalShield;
        private set
        {
            _totalShield = BigNumber.Max(0, value);
            _maxShield = BigNumber.Max(_maxShield, _totalShield);
        }
    }

    /// <summary>Share left of the maximum hit points plus the largest shield of this life.</summary>
    public float HealthShareWithShield => Stat[StatType.Hp] + _maxShield is var max && max > 0 ? ((_currentHp + _totalShield) / max).ToFloat() : 0;

    /// <summary>Hits that will still be fully blocked.</summary>
    public BigNumber HitBlockCount
    {
        get => _hitBlockCount;
        private set => _hitBlockCount = BigNumber.Max(0, value);
    }

    /// <summary>Adds or renews a skill's shield; with <paramref name="isAddShieldAmount"/> the amounts add up.</summary>
    public void AddShield(SkillName skill, float duration, BigNumber amount, BigNumber maxAmount, bool isAddShieldAmount)
    {
        amount *= 1 + Stat[StatType.Shield_IncreaseAmount];
        if (_shields == NoShields)
            _shields = [];
        var shield = _shields.Find(existing => existing.Skill == skill);
        if (shield is null)
            _shields.Add(shield = new ShieldData(skill));
        if (isAddShieldAmount)
            shield.AddShield(duration, amount, maxAmount);
        else
            shield.Set(duration, amount, maxAmount);
        // Unlike List.Sort, this is stable.
        _shields = [.. _shields.OrderBy(static existing => existing.Duration)];
        CalcTotalShield();
        foreach (var listener in owner.SkillsOfType<IShielded>())
            listener.Shielded(amount);
        owner.ShowShieldEffect(true);
    }

    public void RemoveShield(ShieldData shield)
    {
        _shields.Remove(shield);
        CalcTotalShield();
        if (_shields.Count > 0)
            return;
        foreach (var skill in owner.SkillsOfType<IShieldLost>())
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
