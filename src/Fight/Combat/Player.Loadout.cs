namespace Quorvane.Combat;

// What the player's growth gives the hero at the start of a battle.
public sealed partial class Player
{
    private readonly List<string> _masterySkills = [];

    /// <summary>Equips the hero; call it right after <see cref="InitCharacter"/>.</summary>
    public void SetLoadout(HeroLoadout loadout)
    {
        Animator.FigureName = loadout.Character.ToString();
        EquipWeapon(loadout);
        _masterySkills.Clear();
        AddMasterySkills(loadout);
        // Gear improves skills that masteries teach.
        AddSkills(loadout.EquipmentSkills);
        foreach (var stone in loadout.StoneSkills)
            _stoneSkills[stone.Skill] = stone;
        AddSkills(loadout.StoneSkills);
        AddSkill(SkillName.Ult_Tuskel, 1);
        AddRuneSkills(loadout);
        SkillDamageMeter = new SkillDamageMeter();
        Stats.SetHitBlock(Stats.GetStat(StatType.HitBlockCount), false);
        SetRange();
    }

    /// <summary>Applies mastery skills and modifiers, replacing those of an earlier call.</summary>
    public void AddMasterySkills(HeroLoadout loadout)
    {
        foreach (var skill in _masterySkills)
            RemoveSkill(skill);
        _masterySkills.Clear();
        foreach (var skill in loadout.MasterySkills)
        {
            if (GetSkillController(skill) is not null)
                continue;
            AddSkill(skill, 1);
            _masterySkills.Add(skill.ToString());
        }
        Stats.MasterySkillStats.Clear();
        foreach (var modifier in loadout.Modifiers)
            Stats.SetMasterySkillStat(modifier.Skill, modifier.Stats);
        PlayerState.MasteryPoints.Clear();
        foreach (var (element, points) in loadout.MasteryPoints)
            PlayerState.MasteryPoints[element] = points;
    }

    private void EquipWeapon(HeroLoadout loadout)
    {
        PlayerState.WeaponKey = loadout.WeaponKey;
        PlayerState.WeaponTier = loadout.WeaponTier;
        PlayerState.EquipWeaponType = loadout.Weapon;
        AddSkill(loadout.Weapon, 1);
        PlayerState.WeaponBaseSpeed = WeaponSkill?.SkillData.Cooltime ?? 0;
    }

    private void AddSkills(IReadOnlyList<LoadoutSkill> skills)
    {
        foreach (var loadoutSkill in skills)
        {
            if (SkillManager?.GetSkill(loadoutSkill.Skill) is not { } definition)
                continue;
            if (loadoutSkill.Tier is { } tier)
                definition.Tier = (int)tier;
            definition.Cooltime *= loadoutSkill.CooldownShare;
            AddSkill(definition, loadoutSkill.Level);
        }
    }

    /// <summary>Skips rune skills whose parent skill isn't owned.</summary>
    private void AddRuneSkills(HeroLoadout loadout)
    {
        foreach (var skill in loadout.RuneSkills)
        {
            if (SkillManager?.GetSkill(skill) is { } definition
                && (definition.ParentSkill == SkillName.None || GetSkillController(definition.ParentSkill) is not null))
                AddSkill(definition, 1);
        }
    }
}
