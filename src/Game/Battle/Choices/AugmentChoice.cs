namespace Quorvane.Battle;

/// <summary>Offers augments; the hero gets one. Each can be rerolled once.</summary>
/// <param name="isFirstPick">The offer at the start of a battle stays the same until the player spends energy.</param>
public sealed class AugmentChoice(bool isFirstPick) : BattleChoice
{
    private const int SlotCount = 3;

    /// <summary>The first that a hero sees in the first chapter.</summary>
    private static readonly SkillName[] FirstOffer = [SkillName.GuideProjectile, SkillName.ChainSawWeapon, SkillName.HeavyBlow];

    private readonly List<SkillName> _shownAugments = [];
    private readonly bool[] _isRerolled = new bool[SlotCount];

    /// <summary>By slot.</summary>
    public List<SkillName> Offer { get; } = [];

    /// <summary>Whether this is the first chapter's fixed offer. Later ones are drawn, so that they hold nothing the hero has.</summary>
    public bool IsFirstOffer => Battle.IsFirstChapter
        && Hero.OwnSkills.Values.All(static skill => skill.SkillData.SkillCategory != SkillCategory.Augment);

    /// <summary>The first chapter has no rerolls.</summary>
    public bool AllowsReroll => Battle.GetConvertBattleLevel() > 0;

    public bool CanReroll(int slot) => slot < Offer.Count && !_isRerolled[slot] && AllowsReroll;

    /// <summary>Rerolls a slot to an augment this choice hasn't shown.</summary>
    public void Reroll(int slot)
    {
        if (!CanReroll(slot))
            return;
        _isRerolled[slot] = true;
        if (Draw(1) is not [var augment])
            return;
        Offer[slot] = augment;
        _shownAugments.Add(augment);
    }

    public void Take(SkillName augment)
    {
        Hero.AddSkill(augment, 1);
        EventTracker.SelectAugmentSkill(augment.ToString());
    }

    public override void Decide() => Take(SkillManager.PickAutoAugmentSkillFromCurrentCards(Offer));

    protected internal override bool Prepare()
    {
        Offer.AddRange((IsFirstOffer ? [.. FirstOffer] : Draw(SlotCount)).Where(augment => Battle.SkillManager.GetSkillRef(augment) is not null));
        _shownAugments.AddRange(Offer);
        return Offer.Count > 0;
    }

    private List<SkillName> Draw(int count) =>
        Battle.SkillManager.GetAugmentSkillCards(Hero, Battle.BattleLevel, count, excludeSkills: _shownAugments, seed: CreateSeed());

    private int? CreateSeed()
    {
        if (!isFirstPick)
            return null;
        var userId = Battle.Services.Network?.GetUserNumberId() ?? 0;
        var usedEnergy = Battle.Services.Items.AllUseItemAmount(ItemType.Currency, nameof(CurrencyType.Energy));
        var rerolls = _isRerolled.Count(static isRerolled => isRerolled);
        return SkillManager.CreateFirstPickSeed(userId.ToString(), unchecked((int)(uint)(usedEnergy & uint.MaxValue)) + rerolls);
    }
}
