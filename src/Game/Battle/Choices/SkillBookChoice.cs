namespace Quorvane.Battle;

/// <summary>A book of skills of one tier; the hero learns one of them.</summary>
public sealed class SkillBookChoice(Tier tier) : BattleChoice
{
    private const int CardCount = 3;

    public override PopupType Popup => PopupType.Popup_SkillBook;

    public Tier Tier => tier;
    public IReadOnlyList<SkillData> Cards { get; private set; } = [];

    public void Take(SkillData card) => Grant(card);

    public override void Decide()
    {
        if (SkillManager.PickAutoNormalSkillFromCurrentCards(Cards) is { } card)
            Take(card);
    }

    protected internal override bool Prepare()
    {
        Cards = Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero.playerState.level, Battle.battleContents, Battle.battleLevel, CardCount)
        {
            Tier = (int)tier,
            GuaranteeCombinationSkill = true,
        });
        return Cards.Count > 0;
    }
}
