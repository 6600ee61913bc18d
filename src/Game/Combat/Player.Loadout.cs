/*
 * Applies a HeroLoadout to the hero: drawing, weapon, skills, stone values and mastery. SetLoadout
 * runs the steps in an order that matters, because later ones look at the skills that earlier ones
 * added. AddMasterySkills can also be called by itself to swap the mastery part, and
 * _masterySkills remembers which skills it may take away again.
 */
namespace Quorvane.Combat;

// What the player's growth gives the hero at the start of a battle.
public sealed partial class Player
{
    private readonly List<string> _masterySkills = [];

    /// <summary>Equips the hero; call it right after <see cref="InitCharacter"/>.</summary>
    public void SetLoadout(HeroLoadout loadout)
    {
        animator.Character = loadout.Character.ToString();
        stats.AddBaseStat(StatType.ExpGain, loadout.ExpGain);
        TakeWeapon(loadout);
        AddSkills(loadout.EquipmentSkills);
        AddSkills(loadout.StoneSkills);
        foreach (var stone in loadout.StoneSkills)
        {
            _equipstoneStatValues[stone.Skill] = stone.Value;
            // A stone without a tier is stored as 0, the same as GetEquipstoneTier returns for no
            // stone.
            _equipstoneTiers[stone.Skill] = (int)(stone.Tier ?? 0);
        }
        AddSkill(SkillName.Ult_Tuskel, 1);
        // Forgets the names of an earlier loadout before AddMasterySkills runs. Otherwise it would
        // remove a skill of the same name that the equipment or a stone has just given.
        _masterySkills.Clear();
        AddMasterySkills(loadout);
        // Comes after the other skills, since a rune's skill is added only if its parent skill is
        // already there.
        AddRuneSkills(loadout);
        skillDamageMeter = new SkillDamageMeter();
        stats.SetHitBlock(stats.GetStat(StatType.HitBlockCount), false);
        SetRange();
    }

    /// <summary>Takes over mastery skills and modifiers; those of an earlier call go first.</summary>
    public void AddMasterySkills(HeroLoadout loadout)
    {
        foreach (var old in _masterySkills)
            RemoveSkill(old);
        _masterySkills.Clear();
        foreach (var skill in loadout.MasterySkills)
        {
            // A skill that the hero has from elsewhere isn't noted either, so a later call doesn't
            // take it away.
            if (GetSkillController(skill) is not null)
                continue;
            AddSkill(skill, 1);
            _masterySkills.Add(skill.ToString());
        }
        stats.masterySkillStats.Clear();
        foreach (var modifier in loadout.Modifiers)
            stats.SetMasterySkillStat(modifier.skill, modifier.stats);
        playerState.masteryPoints.Clear();
        foreach (var (element, points) in loadout.MasteryPoints)
            playerState.masteryPoints[element] = points;
    }

    private void TakeWeapon(HeroLoadout loadout)
    {
        playerState.weaponKey = loadout.WeaponKey;
        playerState.weaponTier = loadout.WeaponTier;
        playerState.equipWeaponType = loadout.Weapon;
        AddSkill(loadout.Weapon, 1);
        // Read after AddSkill, which has to set up the weapon skill first; without one the base
        // speed is 0.
        playerState.weaponBaseSpeed = weaponSkill?.skillData.cooltime ?? 0;
    }

    private void AddSkills(IReadOnlyList<LoadoutSkill> skills)
    {
        foreach (var given in skills)
        {
            // A skill that the manager doesn't find is passed over.
            if (SkillManager?.GetSkill(given.Skill) is not { } definition)
                continue;
            if (given.Tier is { } tier)
                definition.tier = (int)tier;
            // Tier and cooltime are set before the skill is added. A share of 0.8 turns a cooltime
            // of 5 into 4.
            definition.cooltime *= given.CooltimeShare;
            AddSkill(definition, given.Level);
        }
    }

    /// <summary>A rune's skill that improves another one needs that one.</summary>
    private void AddRuneSkills(HeroLoadout loadout)
    {
        foreach (var skill in loadout.RuneSkills)
        {
            // The order of the runes counts too: a parent that comes later in the same list is not
            // found yet.
            if (SkillManager?.GetSkill(skill) is { } definition
                && (definition.parentSkill == SkillName.None || GetSkillController(definition.parentSkill) is not null))
                AddSkill(definition, 1);
        }
    }
}
