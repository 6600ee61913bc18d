namespace Quorvane.Battle;

// Both heroes learn the same each round, for their own weapons.
public sealed partial class PvpBattleManager
{
    private const int CardCount = 3;

    private const int LastChapter = 999;
    private const int HighestTier = 5;

    private readonly List<SkillData> _roundCards = [];
    private SkillCardPickContext _pickContext = new();
    private HashSet<SkillName> _knownSkills = [];

    /// <summary>What both learn for the current round, in the player's version.</summary>
    public IReadOnlyList<SkillData> RoundCards => _roundCards;

    /// <summary>The card's counterpart for another weapon; null without one of the same tier.</summary>
    public SkillData? ConvertCardForWeapon(SkillData card, SkillName weapon)
    {
        if (card.SkillCategory == SkillCategory.Weapon)
            return SkillManager.GetSkill(weapon);
        if (!card.ParentSkill.IsWeaponSkill() || card.ParentSkill == weapon)
            return card.Clone();
        var name = card.SkillKey.ToString().Replace(card.ParentSkill.ToString(), weapon.ToString());
        return Enum.TryParse<SkillName>(name, out var counterpartKey)
            && SkillManager.GetSkill(counterpartKey) is { } counterpart && counterpart.Tier == card.Tier
                ? counterpart
                : null;
    }

    private void PrepareCards(Player hero, Player opponent)
    {
        _pickContext = new SkillCardPickContext { EquippedWeaponType = hero.PlayerState.EquipWeaponType };
        _knownSkills = [.. hero.OwnSkills.Values.Concat(opponent.OwnSkills.Values)
            .Select(static skill => skill.SkillData).Where(static skill => skill.SkillCategory == SkillCategory.Normal).Select(static skill => skill.SkillKey)];
    }

    private void DealCards()
    {
        var cards = SkillManager.GetSkillCards(_pickContext, new SkillCardRequest(GetPlayerMaxLevel(0), BattleContents.PVP, LastChapter, CardCount)
        {
            IgnoresLevel = true,
            MaxTier = HighestTier,
            ExcludeSkills = _knownSkills,
        });
        _roundCards.Clear();
        foreach (var card in cards)
        {
            if (ConvertCardForWeapon(card, EnemyPlayer!.PlayerState.EquipWeaponType) is not { } counterpart)
            {
                Log.Error($"[PvP] {card.SkillKey} has no counterpart for {EnemyPlayer.PlayerState.EquipWeaponType}.");
                continue;
            }
            _roundCards.Add(card);
            _pickContext.Take(card);
            Player!.AddSkill(card.Clone(), 1);
            EnemyPlayer.AddSkill(counterpart, 1);
        }
    }
}
