namespace Quorvane.Battle;

/// <summary>What a beaten boss leaves behind: the hero takes one of its skills.</summary>
public sealed class BossSkillChoice : BattleChoice
{
    private const int CardCount = 3;
    private const Tier CardTier = Tier.B;

    public override PopupType Popup => PopupType.Popup_BossSkillSelect;

    public IReadOnlyList<SkillData> Cards { get; private set; } = [];

    public void Take(SkillData card) => Grant(card);

    public override void Decide()
    {
        if (SkillManager.PickAutoNormalSkillFromCurrentCards(Cards) is { } card)
            Take(card);
    }

    protected internal override bool Prepare()
    {
        Cards = Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero.playerState.level, Battle.battleContents, Battle.battleLevel, CardCount) { Tier = (int)CardTier });
        return Cards.Count > 0;
    }
}
