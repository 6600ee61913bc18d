namespace Quorvane.Battle;

/// <summary>A potion and how strong it is.</summary>
public sealed record PotionData(PotionData.PotionType Type, float Value, int Tier)
{
    public enum PotionType { Stat_Attack = 0, Stat_Hp, Stat_Defence, Stat_Penetration, Stat_Range, Stat_PetSpeed, Rage, Heal, AllStun, Random }
}

/// <summary>Draws the potions that a merchant offers, and lets the hero drink them.</summary>
public sealed class BattlePotionManager(BattleManager battle)
{
    private const int FirstRefreshPrice = 10;
    private const int Discount = 2;

    /// <summary>Half a percentage point: less would go unnoticed.</summary>
    private const float MinGain = 0.005f;

    private static readonly PotionData[][] Potions =
    [
        [
            new(PotionData.PotionType.Stat_Attack, 0.03f, 0), new(PotionData.PotionType.Stat_Hp, 0.03f, 0),
            new(PotionData.PotionType.Stat_Defence, 0.03f, 0), new(PotionData.PotionType.Stat_Penetration, 0.03f, 0),
            new(PotionData.PotionType.Stat_Range, 0.05f, 0), new(PotionData.PotionType.Stat_PetSpeed, 0.1f, 0),
            new(PotionData.PotionType.Rage, 0.25f, 0),
        ],
        [new(PotionData.PotionType.Heal, 0.3f, 1), new(PotionData.PotionType.AllStun, 5, 1)],
        [new(PotionData.PotionType.Random, 0, 2)],
    ];

    private static readonly float[] TierChances = [0.7f, 0.2f, 0.1f];

    /// <summary>In the current offer.</summary>
    public int PotionSoldOutCount { get; private set; }

    /// <summary>Draws a potion of a tier, or of any tier for −1.</summary>
    public static PotionData CreatePotion(int fixedTier = -1)
    {
        var potions = Potions[fixedTier < 0 ? Gambler.GetRandomIndex(TierChances) : fixedTier];
        return potions[Session.Current.World.Random.Range(0, potions.Length)];
    }

    public static int GetPotionPrice(int tier) => tier switch { 0 => 10, 1 => 20, 2 => 50, _ => 100 };

    /// <summary>Each potion bought makes the next offer cheaper.</summary>
    public int GetPotionRefreshPrice() => FirstRefreshPrice - Discount * PotionSoldOutCount;

    public void ResetData() => PotionSoldOutCount = 0;

    /// <summary>False if the gain is too small to notice, or there is nothing to fill.</summary>
    public bool IsUseful(PotionData potion) => potion.Type switch
    {
        PotionData.PotionType.Stat_Defence or PotionData.PotionType.Stat_Penetration =>
            battle.Player!.Stats.GetStat(StatOf(potion.Type)) * potion.Value >= MinGain,
        PotionData.PotionType.Rage => battle.Player!.GetRageShare() < 1,
        PotionData.PotionType.Heal => battle.Player!.Stats.HealthShare < 1,
        _ => true,
    };

    /// <summary>Call after charging the price.</summary>
    /// <param name="potion">The potion.</param>
    /// <param name="onSale">Skills the merchant offers; a random potion never teaches one of them.</param>
    public void Drink(PotionData potion, params IReadOnlyList<SkillData> onSale)
    {
        PotionSoldOutCount++;
        var hero = battle.Player!;
        switch (potion.Type)
        {
            case PotionData.PotionType.Rage:
                hero.AddRageSeconds(potion.Value * (hero.UltimateController?.SkillData.Cooltime ?? 0), false);
                break;
            case PotionData.PotionType.Heal:
                hero.Heal(hero.Stats.GetStat(StatType.Hp) * potion.Value, true);
                break;
            case PotionData.PotionType.AllStun:
                battle.StunComingEnemies(potion.Value);
                break;
            case PotionData.PotionType.Random:
                LearnRandomSkill(hero, onSale);
                break;
            case PotionData.PotionType.Stat_Range:
                hero.Stats.AddBaseStat(StatType.SkillRange_Mult, potion.Value);
                break;
            case PotionData.PotionType.Stat_PetSpeed:
                // Companions attack at the speed of skills.
                hero.Stats.AddBaseStat(StatType.Skill_AttackSpeed, potion.Value);
                break;
            default:
                var stat = StatOf(potion.Type);
                hero.Stats.AddBaseStat(stat, hero.Stats.BaseStats[stat] * potion.Value);
                break;
        }
    }

    private static StatType StatOf(PotionData.PotionType type) => type switch
    {
        PotionData.PotionType.Stat_Attack => StatType.Attack,
        PotionData.PotionType.Stat_Hp => StatType.Hp,
        PotionData.PotionType.Stat_Defence => StatType.Defence,
        _ => StatType.Penetration,
    };

    /// <summary>Teaches a random skill that isn't on sale.</summary>
    private void LearnRandomSkill(Player hero, IReadOnlyList<SkillData> onSale)
    {
        var skills = battle.SkillManager.GetSkillCards(hero, new SkillCardRequest(hero, 1 + onSale.Count) { IgnoresLevel = true });
        if (skills.Find(card => !onSale.Any(offered => offered.GetSkillKey() == card.GetSkillKey())) is not { } skill)
            return;
        hero.AddSkill(skill.Clone(), 1);
        battle.Choices.Add(new GainedSkillsChoice([skill]), isPrimary: true);
    }
}
