namespace Quorvane.BattleUi;

/// <summary>Shows on an augment's card which of the hero's skills it affects, unless it affects all.</summary>
internal static class AffectedSkills
{
    private const int MaxIcons = 5;
    private const float IconSize = 56;

    /// <summary>Stats for which each skill knows whether it is affected.</summary>
    private static readonly StatType[] ProjectileStats =
        [StatType.Projectile_SkillCount_Flat, StatType.Projectile_PierceCount, StatType.Projectile_RicochetCount];

    /// <summary>Their number and icons; null for an augment that affects everything.</summary>
    public static Flow? Row(SkillData augment, Player hero)
    {
        if (augment.SkillKey == SkillName.ElementalMaster)
            return FavoredElements(hero);
        if (augment.SkillCategory != SkillCategory.Augment || !HasSkills(hero) || FindAffectedSkills(augment, hero) is not { } skills)
            return null;
        var row = Widgets.Row(Label("txtAffected", () => Lang.K.main_panel_battle_augment_affectskill(skills.Count)).Sized(26)
            .Colored(skills.Count > 0 ? Palette.Muted : Palette.Bad)).Spaced(10);
        foreach (var skill in skills.Take(MaxIcons))
            row.Add(Icon(skill.IconFor(hero), IconSize));
        return row;
    }

    /// <summary>Before the first skill, a count of 0 would only mislead.</summary>
    private static bool HasSkills(Player hero) => hero.OwnSkills.Values.Any(static skill => skill.SkillData.SkillCategory == SkillCategory.Normal);

    /// <summary>The elements the augment favors; they change with what the hero learns.</summary>
    private static Flow? FavoredElements(Player hero)
    {
        var elements = hero.SkillManager!.GetMostOwnAttributeSkills(hero);
        return elements.Count == 0 ? null : Widgets.Row([
            Label("txtAffected", static () => Lang.K.main_skill_desc_mostattribute).Sized(26).Colored(Palette.Muted),
            .. elements.Select(static element => Icon(element.GetImage()?.Name, IconSize))]).Spaced(4);
    }

    private static List<SkillData>? FindAffectedSkills(SkillData augment, Player hero)
    {
        var tags = augment.SkillTags.FindAll(static tag => tag != SkillTag.None);
        var projectileStat = tags.Count > 0
            ? StatType.None
            : augment.Stats.Select(static stat => stat.StatType).FirstOrDefault(ProjectileStats.Contains, StatType.None);
        var elements = Enum.GetValues<SkillAttribute>().Where(element =>
            element != SkillAttribute.None
                && (augment.SkillAttribute == element || augment.GetSkillStat(ElementStats.Of(element)!.Damage) is not null)).ToList();
        if (tags.Count == 0 && projectileStat == StatType.None && elements.Count == 0)
            return null;
        // Skips skills without damage of their own: they deal none, or a share of another skill's.
        var strengthened = elements.SelectMany(element => hero.SkillManager!.GetSameAttributeSkills(hero, element))
            .Where(static skill => skill.SkillData.GetSkillStat(StatType.Damage) is not null);
        return [.. hero.SkillManager!.GetSameTagSkills(hero, tags).Concat(strengthened)
            .Concat(hero.OwnSkills.Values.Where(skill => projectileStat != StatType.None && skill.IsChangedBy(projectileStat)))
            .Select(static skill => (skill.GetParentSkillController() ?? skill).SkillData)
            .Where(static skill => skill.SkillCategory is SkillCategory.Normal or SkillCategory.Weapon)
            .DistinctBy(static skill => skill.SkillKey)];
    }
}
