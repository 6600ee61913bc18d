namespace Quorvane.Combat;

/// <summary>One shield of a fighter.</summary>
public sealed class ShieldData(SkillName skill)
{
    public SkillName Skill { get; } = skill;

    /// <summary>Seconds left; 0 or less never runs out.</summary>
    public float Duration { get; set; }

    public BigNumber Amount { get; set; }

    /// <summary>Renews the shield; the larger amount and longer time win.</summary>
    /// <param name="duration">Of the new shield.</param>
    /// <param name="amount">Of the new shield.</param>
    /// <param name="maxAmount">The most that the shield can hold; 0 or less is no limit.</param>
    public void Set(float duration, BigNumber amount, BigNumber maxAmount) =>
        Renew(duration, BigNumber.Max(Amount, amount), maxAmount);

    public void AddShield(float duration, BigNumber amount, BigNumber maxAmount) =>
        Renew(duration, Amount + amount, maxAmount);

    private void Renew(float newDuration, BigNumber newAmount, BigNumber maxAmount)
    {
        Duration = Math.Max(newDuration, Duration);
        Amount = maxAmount > 0 ? BigNumber.Min(newAmount, maxAmount) : newAmount;
    }
}
