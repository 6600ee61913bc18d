namespace Quorvane.BattleUi;

/// <summary>Tells on an augment's card which of the hero's skills it works on, as far as it doesn't mean them all.</summary>
internal static class AffectedSkills
{
    private const int Most = 6;
    private const float IconSize = 56;

    private static readonly SkillTag[] Shots = [SkillTag.Projectile, SkillTag.Parabola];
    private static readonly SkillTag[] Numbered = [.. Shots, SkillTag.Orbit];

    /// <summary>What stats of an augment mean only skills of some tags.</summary>
    private static readonly Dictionary<StatType, SkillTag[]> TagsOfStats = new()
    {
        [StatType.Projectile_SkillCount_Flat] = Numbered,
        [StatType.Projectile_PierceCount] = Shots,
        [StatType.Projectile_RicochetCount] = Shots,
    };

    /// <summary>Their pictures and how many they are; none for an augment that works on everything the hero does.</summary>
    public static Flow? Row(SkillData augment, Player hero)
    {
        if (augment.SkillKey == SkillName.ElementalMaster)
            return Favourites(hero);
        if (augment.SkillCategory != SkillCategory.Augment || !HasSkills(hero) || Find(augment, hero) is not { } skills)
            return null;
        var row = Widgets.Row(Label("txtAffected", () => Lang.K.main_panel_battle_augment_affectskill(skills.Count)).Sized(26)
            .Coloured(skills.Count > 0 ? Palette.Muted : Palette.Bad)).Spaced(10);
        foreach (var skill in skills.Take(Most))
            row.Add(Icon(skill.IconFor(hero), IconSize));
        return row;
    }

    /// <summary>At the beginning there is nothing yet that an augment could miss.</summary>
    private static bool HasSkills(Player hero) => hero.OwnSkills.Values.Any(static skill => skill.SkillData.SkillCategory == SkillCategory.Normal);

    /// <summary>The elements that the master is devoted to change with what the hero learns.</summary>
    private static Flow? Favourites(Player hero)
    {
        var elements = hero.SkillManager!.GetMostOwnAttributeSkills(hero);
        return elements.Count == 0 ? null : Widgets.Row([Label("txtAffected", static () => Lang.K.main_skill_desc_mostattribute).Sized(26).Coloured(Palette.Muted),
            .. elements.Select(static element => Icon(element.GetImage()?.Name, IconSize))]).Spaced(4);
    }

    private static List<SkillData>? Find(SkillData augment, Player hero)
    {
        var meant = augment.Stats.Where(static line => TagsOfStats.ContainsKey(line.StatType)).Select(static line => line.StatType).ToList();
        var tags = augment.SkillTags.Concat(meant.SelectMany(static stat => TagsOfStats[stat])).Where(static tag => tag != SkillTag.None).ToList();
        var elements = Enum.GetValues<SkillAttribute>().Where(element =>
            element != SkillAttribute.None && (augment.SkillAttribute == element || augment.GetSkillStat(ElementStats.Of(element)!.Damage) is not null)).ToList();
        if (tags.Count == 0 && elements.Count == 0)
            return null;
        return [.. hero.SkillManager!.GetSameTagSkills(hero, tags).Concat(elements.SelectMany(element => hero.SkillManager.GetSameAttributeSkills(hero, element)))
            .Select(static skill => (skill.GetParentSkillController() ?? skill).SkillData)
            .Where(static skill => skill.SkillCategory is SkillCategory.Normal or SkillCategory.Weapon)
            .Where(skill => skill.SkillKey != SkillName.Shield || meant.Count == 0 || meant.Contains(StatType.Projectile_RicochetCount)).DistinctBy(static skill => skill.SkillKey)];
    }
}
