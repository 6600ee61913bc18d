namespace Quorvane.Battle;

// Both heroes learn the same before each round, each with his own weapon.
public sealed partial class PVPBattleManager
{
    private const int CardCount = 3;

    private const int LastChapter = 999;
    private const int HighestTier = 5;

    private readonly List<SkillData> _roundCards = [];
    private SkillCardPickContext _cards = new();
    private HashSet<SkillName> _known = [];

    /// <summary>What both learn for the present round, as the player learns it.</summary>
    public IReadOnlyList<SkillData> RoundCards => _roundCards;

    /// <summary>The card's counterpart for another weapon; none where there is none of the same tier.</summary>
    public SkillData? ConvertCardForWeapon(SkillData card, SkillName weapon)
    {
        if (card.skillCategory == SkillCategory.Weapon)
            return SkillManager.GetSkill(weapon);
        if (!card.parentSkill.IsWeaponSkill() || card.parentSkill == weapon)
            return card.Clone();
        var name = card.skillKey.ToString().Replace(card.parentSkill.ToString(), weapon.ToString());
        return Enum.TryParse<SkillName>(name, out var twin) && SkillManager.GetSkill(twin) is { } found && found.tier == card.tier ? found : null;
    }

    private void PrepareCards(Player hero, Player opponent)
    {
        _cards = new SkillCardPickContext { equippedWeaponType = hero.playerState.equipWeaponType };
        _known = [.. hero.ownSkills.Values.Concat(opponent.ownSkills.Values)
            .Select(static skill => skill.skillData).Where(static skill => skill.skillCategory == SkillCategory.Normal).Select(static skill => skill.skillKey)];
    }

    private void DealCards()
    {
        var cards = SkillManager.GetSkillCards(_cards, new SkillCardRequest(GetPlayerMaxLevel(0), BattleContents.PVP, LastChapter, CardCount)
        {
            IgnoreLevel = true,
            MaxTier = HighestTier,
            ExcludeSkills = _known,
        });
        _roundCards.Clear();
        foreach (var card in cards)
        {
            if (ConvertCardForWeapon(card, enemyPlayer!.playerState.equipWeaponType) is not { } twin)
            {
                Log.Error($"[PvP] {card.skillKey} has no counterpart for {enemyPlayer.playerState.equipWeaponType}.");
                continue;
            }
            _roundCards.Add(card);
            _cards.Take(card);
            player!.AddSkill(card.Clone(), 1);
            enemyPlayer.AddSkill(twin, 1);
        }
    }
}
