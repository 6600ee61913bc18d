namespace Quorvane.Combat;

/// <summary>One shield of a fighter.</summary>
public sealed class ShieldData(SkillName skill)
{
    public SkillName skill { get; } = skill;

    /// <summary>Seconds left; 0 or less never runs out.</summary>
    public float duration { get; set; }

    public BigNumber amount { get; set; }

    /// <summary>The most that the shield can hold; 0 or less is no limit.</summary>
    public BigNumber amountThreshold { get; private set; }

    /// <summary>Renews the shield: the larger amount and the longer time stay.</summary>
    public void Set(float duration, BigNumber amount, BigNumber maxAmount) =>
        Renew(duration, BigNumber.Max(this.amount, amount), maxAmount);

    public void AddShield(float duration, BigNumber amount, BigNumber maxAmount) =>
        Renew(duration, this.amount + amount, maxAmount);

    private void Renew(float newDuration, BigNumber newAmount, BigNumber maxAmount)
    {
        duration = Math.Max(newDuration, duration);
        amountThreshold = maxAmount;
        amount = maxAmount > 0 ? BigNumber.Min(newAmount, maxAmount) : newAmount;
    }
}
