namespace Quorvane.Combat;

public sealed partial class CharacterStat
{
    /// <summary>In ascending order of the time left, so permanent ones are spent first.</summary>
    public readonly List<ShieldData> Shields = [];

    private BigNumber _totalShield;
    private BigNumber _hitBlockCount;

    public BigNumber TotalShield
    {
        get => _totalShield;
        set => _totalShield = BigNumber.Max(0, value);
    }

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
        var shield = Shields.Find(own => own.Skill == skill);
        if (shield is null)
            Shields.Add(shield = new ShieldData(skill));
        if (isAddShieldAmount)
            shield.AddShield(duration, amount, maxAmount);
        else
            shield.Set(duration, amount, maxAmount);
        SortShields();
        CalcTotalShield();
        foreach (var answering in owner.Answering<IShielded>())
            answering.Shielded(amount);
        owner.ShowShieldEffect(true);
    }

    public void RemoveShield(ShieldData shield)
    {
        Shields.Remove(shield);
        CalcTotalShield();
        if (Shields.Count > 0)
            return;
        foreach (var skill in owner.Answering<IShieldLost>())
            skill.ShieldLost();
        ToggleShieldEffect();
    }

    public void RemoveAllShields()
    {
        for (var i = Shields.Count - 1; i >= 0 && i < Shields.Count; i--)
            RemoveShield(Shields[i]);
    }

    public void CalcTotalShield()
    {
        BigNumber total = 0;
        foreach (var shield in Shields)
            total += shield.Amount;
        TotalShield = total;
    }

    /// <summary>Counts the shields' time down.</summary>
    public void SetShieldDuration(float seconds)
    {
        for (var i = Shields.Count - 1; i >= 0; i--)
        {
            if (i >= Shields.Count || Shields[i].Duration <= 0)
                continue;
            Shields[i].Duration -= seconds;
            if (Shields[i].Duration <= 0)
                RemoveShield(Shields[i]);
        }
    }

    public void SetHitBlock(BigNumber amount, bool isAdd)
    {
        HitBlockCount = isAdd ? HitBlockCount + amount : amount;
        ToggleShieldEffect();
    }

    public void ToggleShieldEffect() => owner.ShowShieldEffect(Shields.Count > 0 || HitBlockCount > 0);

    private void SortShields()
    {
        for (var i = 1; i < Shields.Count; i++)
        {
            var moved = Shields[i];
            var place = i;
            for (; place > 0 && Shields[place - 1].Duration > moved.Duration; place--)
                Shields[place] = Shields[place - 1];
            Shields[place] = moved;
        }
    }
}
