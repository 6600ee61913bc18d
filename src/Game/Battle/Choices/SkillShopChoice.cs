namespace Quorvane.Battle;

/// <summary>
/// A merchant between two waves, who sells skills and potions for lucky coins. The next wave waits until he leaves. He only
/// comes when the hero can afford a skill.
/// </summary>
public sealed class SkillShopChoice : BattleChoice
{
    private const int FirstRefreshPrice = 20;
    private const int RefreshPriceStep = 10;
    private const int PotionCount = 3;
    private const float PriceGrowth = 1.04f;

    private static readonly Tier[] Tiers = [Tier.D, Tier.B, Tier.A];

    private readonly List<SkillData> _marked = [];
    private readonly List<SkillData> _bought = [];
    private int _refreshCount;

    public IReadOnlyList<SkillData> Offer { get; private set; } = [];

    /// <summary>Null for a potion that has been drunk.</summary>
    public List<PotionData?> Potions { get; } = [];

    public BattlePotionManager PotionShop { get; private set; } = null!;

    public int TotalPrice => _marked.Sum(GetPrice);

    public int RefreshPrice => FirstRefreshPrice + RefreshPriceStep * _refreshCount;

    public int Coins => Hero.GetLuckyCoin(false);

    /// <summary>Whether the coins cover this price on top of what is marked.</summary>
    public bool CanPay(int price) => Coins >= TotalPrice + price;

    public bool IsMarked(SkillData skill) => _marked.Contains(skill);

    public bool IsBought(SkillData skill) => _bought.Contains(skill);

    /// <summary>Prices rise with the waves.</summary>
    public int GetPrice(SkillData skill) =>
        (int)((Tier)skill.Tier switch { Tier.D => 20, Tier.B => 40, _ => 80 } * MathF.Pow(PriceGrowth, Battle.BattleWaveLevel));

    /// <summary>Marks or unmarks a skill; false when the coins don't cover it.</summary>
    public bool Toggle(SkillData skill)
    {
        if (IsBought(skill) || _marked.Remove(skill))
            return true;
        if (!CanPay(GetPrice(skill)))
            return false;
        _marked.Add(skill);
        return true;
    }

    public void UnmarkAll() => _marked.Clear();

    public void BuySkill()
    {
        Hero.UseLuckyCoin(TotalPrice);
        foreach (var skill in _marked)
            Grant(skill);
        _bought.AddRange(_marked);
        _marked.Clear();
    }

    /// <summary>Other skills, for a price that rises each time.</summary>
    public bool Refresh()
    {
        if (_marked.Count > 0 || !CanPay(RefreshPrice))
            return false;
        Hero.UseLuckyCoin(RefreshPrice);
        _refreshCount++;
        Offer = Draw();
        return true;
    }

    public bool UsePotion(int slot)
    {
        if (Potions[slot] is not { } potion || !CanPay(BattlePotionManager.GetPotionPrice(potion.Tier)))
            return false;
        Hero.UseLuckyCoin(BattlePotionManager.GetPotionPrice(potion.Tier));
        Potions[slot] = null;
        PotionShop.Drink(potion, Offer);
        return true;
    }

    public bool RefreshPotions()
    {
        if (!CanPay(PotionShop.GetPotionRefreshPrice()))
            return false;
        Hero.UseLuckyCoin(PotionShop.GetPotionRefreshPrice());
        FillPotions();
        return true;
    }

    /// <summary>Buys what is marked, or else the best skill the hero can afford.</summary>
    public override void Decide()
    {
        if (_marked.Count == 0 && Offer.Where(skill => !IsBought(skill) && GetPrice(skill) <= Coins).MaxBy(static skill => skill.Tier) is { } best)
            Toggle(best);
        BuySkill();
    }

    protected internal override bool Prepare()
    {
        PotionShop = new BattlePotionManager(Battle);
        Offer = Draw();
        FillPotions();
        return Offer.Any(skill => GetPrice(skill) <= Coins);
    }

    protected internal override void OnClosed()
    {
        if (_bought.Count > 0)
            Battle.Choices.Add(new GainedSkillsChoice([.. _bought]), isPrimary: true);
        if (Battle.BattleContents == BattleContents.MainStage)
            Battle.NextWave(0);
    }

    private List<SkillData> Draw()
    {
        List<SkillData> offer = [];
        foreach (var tier in Tiers)
        {
            var cards = Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero, Tiers.Length) { Tier = (int)tier });
            if (cards.Find(card => !offer.Exists(offered => offered.GetSkillKey() == card.GetSkillKey())) is { } skill)
                offer.Add(skill);
        }
        return offer;
    }

    private void FillPotions()
    {
        PotionShop.ResetData();
        Potions.Clear();
        while (Potions.Count < PotionCount)
        {
            if (BattlePotionManager.CreatePotion() is var potion && PotionShop.IsUseful(potion) && !Potions.Contains(potion))
                Potions.Add(potion);
        }
    }
}
