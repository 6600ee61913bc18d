namespace Quorvane.Economy;

/// <summary>Builds a hero's battle loadout from a player's progress.</summary>
public static class HeroLoadouts
{
    /// <summary>The local player's loadout.</summary>
    public static HeroLoadout OfPlayer() => Of(StatCalculator.GetUserStatData(Main.Instance.Get<SaveManager>().GetSaveData()));

    public static HeroLoadout Of(UserStatSourceData source)
    {
        using var contentStat = Main.Instance.Get<StatManager>().CalcStat(source);
        var weapon = source.EquippedEquipments.Find(equipment => GetWeaponSkill(equipment.Key) is not SkillName.None);
        return new HeroLoadout
        {
            Character = source.Characters?.CurrentCharacter ?? CharacterManager.DefaultCharacter,
            WeaponKey = weapon?.Key ?? default,
            Weapon = weapon is null ? SkillName.Sword : GetWeaponSkill(weapon.Key),
            WeaponTier = weapon?.Tier ?? default,
            EquipmentSkills = [.. contentStat.EquipmentSkills],
            StoneSkills = [.. GetStoneSkills(source.EquippedSpiritStones)],
            MasterySkills = [.. contentStat.MasterySkill.Keys],
            Modifiers = Merge(contentStat.MasterySkillModifier.Concat(contentStat.RuneSkillModifier)),
            MasteryPoints = new Dictionary<SkillAttribute, int>(contentStat.MasteryPoints),
            RuneSkills = [.. contentStat.RuneSkills],
        };
    }

    private static SkillName GetWeaponSkill(EquipmentKey key) => key.GetEquipmentType() switch
    {
        EquipmentType.Sword => SkillName.Sword,
        EquipmentType.Bow => SkillName.Arrow,
        EquipmentType.Shield => SkillName.Shield,
        EquipmentType.Dagger => SkillName.Dagger,
        _ => SkillName.None,
    };

    /// <summary>Only the strongest stone per skill counts.</summary>
    private static IEnumerable<LoadoutSkill> GetStoneSkills(List<SpiritStoneSave> stones) => stones
        .Where(stone => stone.UniqueStat is not null)
        .GroupBy(stone => stone.UniqueStat!.Skill)
        .Select(stonesOfSkill => stonesOfSkill.MaxBy(stone => stone.UniqueStat!.Value)!)
        .Select(stone => new LoadoutSkill(stone.UniqueStat!.Skill, SpiritStoneItem.UniqueLevelOf(stone.Tier), stone.Tier,
            stone.UniqueStat.GetStat(stone.Level, stone.Tier)));

    private static List<SkillModifier> Merge(IEnumerable<SkillModifier> modifiers)
    {
        var merged = new OrderedDictionary<SkillName, SkillModifier>();
        foreach (var modifier in modifiers)
        {
            if (!merged.TryGetValue(modifier.Skill, out var mergedModifier))
                merged[modifier.Skill] = mergedModifier = new SkillModifier(modifier.Skill);
            foreach (var stat in modifier.Stats)
                mergedModifier.SetStat(stat.Stat, stat.StatValue);
        }
        return [.. merged.Values];
    }
}
