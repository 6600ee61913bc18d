namespace Quorvane.Battle;

/// <summary>A book of skills of one tier; the hero learns one of them.</summary>
public sealed class SkillBookChoice(Tier tier) : SkillOffer
{
    public Tier Tier => tier;

    protected override SkillCardRequest Narrow(SkillCardRequest request) => request with { Tier = (int)tier, GuaranteeCombinationSkill = true };
}
