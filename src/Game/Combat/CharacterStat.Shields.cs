namespace Quorvane.Combat;

public sealed partial class CharacterStat
{
    /// <summary>In ascending order of the time left, so permanent ones are spent first.</summary>
    public readonly List<ShieldData> shields = [];

    private BigNumber _totalShield;
    private BigNumber _hitBlockCount;

    public BigNumber totalShield
    {
        get => _totalShield;
        set => _totalShield = BigNumber.Max(0, value);
    }

    /// <summary>Hits that will still be blocked whole.</summary>
    public BigNumber hitBlockCount
    {
        get => _hitBlockCount;
        private set => _hitBlockCount = BigNumber.Max(0, value);
    }

    /// <summary>Gives a skill's shield, or renews it; with <paramref name="isAddShieldAmount"/> the amounts add up.</summary>
    public void AddShield(SkillName skill, float duration, BigNumber amount, BigNumber maxAmount, bool isAddShieldAmount)
    {
        amount *= 1 + stat[StatType.Shield_IncreaseAmount];
        var shield = shields.Find(own => own.skill == skill);
        if (shield is null)
            shields.Add(shield = new ShieldData(skill));
        if (isAddShieldAmount)
            shield.AddShield(duration, amount, maxAmount);
        else
            shield.Set(duration, amount, maxAmount);
        SortShields();
        CalcTotalShield();
        owner.SkillManager?.Activate_Shield_ownSkills(owner, amount);
        owner.ShowShieldEffect(true);
    }

    public void RemoveShield(ShieldData shield)
    {
        shields.Remove(shield);
        CalcTotalShield();
        if (shields.Count > 0)
            return;
        owner.SkillManager?.Remove_Shield_ownSkills(owner);
        ToggleShieldEffect();
    }

    public void RemoveAllShields()
    {
        for (var i = shields.Count - 1; i >= 0 && i < shields.Count; i--)
            RemoveShield(shields[i]);
    }

    public void CalcTotalShield()
    {
        BigNumber total = 0;
        foreach (var shield in shields)
            total += shield.amount;
        totalShield = total;
    }

    /// <summary>Counts the shields' time down.</summary>
    public void SetShieldDuration(float seconds)
    {
        for (var i = shields.Count - 1; i >= 0; i--)
        {
            if (i >= shields.Count || shields[i].duration <= 0)
                continue;
            shields[i].duration -= seconds;
            if (shields[i].duration <= 0)
                RemoveShield(shields[i]);
        }
    }

    public void SetHitBlock(BigNumber amount, bool isAdd)
    {
        hitBlockCount = isAdd ? hitBlockCount + amount : amount;
        ToggleShieldEffect();
    }

    public void ToggleShieldEffect() => owner.ShowShieldEffect(shields.Count > 0 || hitBlockCount > 0);

    private void SortShields()
    {
        for (var i = 1; i < shields.Count; i++)
        {
            var moved = shields[i];
            var place = i;
            for (; place > 0 && shields[place - 1].duration > moved.duration; place--)
                shields[place] = shields[place - 1];
            shields[place] = moved;
        }
    }
}
