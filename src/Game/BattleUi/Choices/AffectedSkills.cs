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
        var tags = augment.SkillTags.FindAll(static tag => tag != SkillTag.None);
        var stat = tags.Count > 0 ? StatType.None : augment.Stats.Select(static line => line.StatType).FirstOrDefault(TagsOfStats.ContainsKey, StatType.None);
        tags.AddRange(TagsOfStats.GetValueOrDefault(stat, []));
        var elements = Enum.GetValues<SkillAttribute>().Where(element =>
            element != SkillAttribute.None && (augment.SkillAttribute == element || augment.GetSkillStat(ElementStats.Of(element)!.Damage) is not null)).ToList();
        if (tags.Count == 0 && elements.Count == 0)
            return null;
        return [.. hero.SkillManager!.GetSameTagSkills(hero, tags).Concat(elements.SelectMany(element => hero.SkillManager.GetSameAttributeSkills(hero, element)))
            .Select(static skill => (skill.GetParentSkillController() ?? skill).SkillData)
            .Where(skill => skill.SkillCategory is SkillCategory.Normal or SkillCategory.Weapon && !(IsThrown(skill) && stat is StatType.Projectile_SkillCount_Flat or StatType.Projectile_PierceCount))
            .DistinctBy(static skill => skill.SkillKey)];
    }

    /// <summary>It flies itself: there are no more of it, and it comes back from whom it hits.</summary>
    private static bool IsThrown(SkillData skill) => skill.SkillKey == SkillName.Shield;
}
