namespace Quorvane.Skills;

/// <summary>More of whatever is shot. Further ones fly at further enemies, as the card tells.</summary>
public abstract class MoreProjectiles : PassiveStatApplier
{
    public override ShownValue[] Told => [base.Told[0].ForOthers(), .. base.Told[1..]];
}
