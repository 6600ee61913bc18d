namespace Quorvane.Battle;

/// <summary>What a beaten boss leaves behind: the hero takes one of its skills.</summary>
public sealed class BossSkillChoice : SkillOffer
{
    protected override SkillCardRequest Narrow(SkillCardRequest request) => request with { Tier = (int)Tier.B };
}
