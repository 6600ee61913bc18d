namespace Quorvane.Battle;

/// <summary>A few cards, of which the hero learns one.</summary>
public abstract class SkillOffer : BattleChoice
{
    private const int CardCount = 3;

    public IReadOnlyList<SkillData> Cards { get; private set; } = [];

    public void Take(SkillData card) => Grant(card);

    public override void Decide()
    {
        if (SkillManager.PickAutoNormalSkillFromCurrentCards(Cards) is { } card)
            Take(card);
    }

    protected internal override bool Prepare()
    {
        Cards = Battle.SkillManager.GetSkillCards(Hero, Narrow(new SkillCardRequest(Hero, CardCount)));
        return Cards.Count > 0;
    }

    /// <summary>Limits which cards may be drawn.</summary>
    protected abstract SkillCardRequest Narrow(SkillCardRequest request);
}
