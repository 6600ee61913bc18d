namespace Quorvane.Battle;

/// <summary>The reward for a beaten boss: the hero learns one of a few skills.</summary>
public sealed class BossSkillChoice : SkillOffer
{
    protected override SkillCardRequest Narrow(SkillCardRequest request) => request with { Tier = (int)Tier.B };
}
