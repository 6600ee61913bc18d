namespace Quorvane.Economy;

/// <summary>Builds a hero's battle loadout from a player's progress.</summary>
public static class HeroLoadouts
{
    /// <summary>The local player's loadout.</summary>
    public static HeroLoadout OfPlayer() => Of(StatCalculator.GetUserStatData(Main.Instance.Get<SaveManager>().GetSaveData()));

    public static HeroLoadout Of(UserStatSourceData source)
    {
        using var contents = Main.Instance.Get<StatManager>().CalcStat(source);
        var weapon = source.EquippedEquipments.Find(piece => WeaponSkill(piece.Key) is not SkillName.None);
        return new HeroLoadout
        {
            Character = source.Characters?.CurrentCharacter ?? CharacterManager.DefaultCharacter,
            WeaponKey = weapon?.Key ?? default,
            Weapon = weapon is null ? SkillName.Sword : WeaponSkill(weapon.Key),
            WeaponTier = weapon?.Tier ?? default,
            EquipmentSkills = [.. contents.EquipmentSkills],
            StoneSkills = [.. StoneSkills(source.EquippedSpiritStones)],
            MasterySkills = [.. contents.MasterySkill.Keys],
            Modifiers = Merge(contents.MasterySkillModifier.Concat(contents.RuneSkillModifier)),
            MasteryPoints = new Dictionary<SkillAttribute, int>(contents.MasteryPoints),
            RuneSkills = [.. contents.RuneSkills],
        };
    }

    private static SkillName WeaponSkill(EquipmentKey key) => key.GetEquipmentType() switch
    {
        EquipmentType.Sword => SkillName.Sword,
        EquipmentType.Bow => SkillName.Arrow,
        EquipmentType.Shield => SkillName.Shield,
        EquipmentType.Dagger => SkillName.Dagger,
        _ => SkillName.None,
    };

    /// <summary>Only the strongest stone per skill counts.</summary>
    private static IEnumerable<LoadoutSkill> StoneSkills(List<SpiritStoneSave> stones) => stones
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
            if (!merged.TryGetValue(modifier.Skill, out var target))
                merged[modifier.Skill] = target = new SkillModifier(modifier.Skill);
            foreach (var own in modifier.Stats)
                target.SetStat(own.Stat, own.StatValue);
        }
        return [.. merged.Values];
    }
}
