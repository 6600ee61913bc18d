namespace Quorvane.Skills;

/// <summary>Adds projectiles. The extra ones fly at other enemies, as the card says.</summary>
public abstract class MoreProjectiles : PassiveStatApplier
{
    public override ShownValue[] Told => [base.Told[0].ForOthers(), .. base.Told[1..]];
}
