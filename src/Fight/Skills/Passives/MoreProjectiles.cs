namespace Quorvane.Skills;

/// <summary>Adds projectiles. The extra ones fly at other enemies, as the card says.</summary>
public abstract class MoreProjectiles : PassiveStatApplier
{
    public override ShownValue[] ShownValues => [base.ShownValues[0].ForOthers(), .. base.ShownValues[1..]];
}
