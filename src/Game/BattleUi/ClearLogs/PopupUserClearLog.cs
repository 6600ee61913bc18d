namespace Quorvane.BattleUi;

/// <summary>The skills and stats another player won with. While his run is followed, its skills are marked on the current battle's cards.</summary>
internal sealed class PopupUserClearLog(BattleManager battle, ClearLogData log) : Popup
{
    private const float PageWidth = InnerWidth - 56;

    private static readonly StatType[] Stats = [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration];

    protected override Node Build()
    {
        var learnedSkills = GetLearnedSkills().ToList();
        var build = new PlayerBuildView(PageWidth);
        build.SetData(log.StatData.statData);
        var page = Column(
            Skills("skillGrid", learnedSkills.Where(static skill => !IsAugment(skill))),
            Label(static () => Lang.K.main_popup_ownskills_augmentskill).Colored(Palette.Muted).ShownWhile(() => learnedSkills.Exists(IsAugment)),
            Skills("augmentSkillGrid", learnedSkills.Where(IsAugment)),
            build.ShownWhile(() => log.StatData.statData is not null))
            .Spaced(20).Across(Align.Start).Padded(28, 24);
        return Frame(() => log.StatData.name ?? "",
            Column(Tiles(4, [.. Stats.Select(stat =>
                    Row(Icon(stat.GetStatImageName()?.Name, 44), Label("txt" + stat, () => TextOf(stat)).Sized(30)).Spaced(10).Along(Align.Middle))])
                .Spaced(12, 12)).Across(Align.Stretch).Padded(16, 18).OnWell().Wide(InnerWidth),
            new Scroll(page) { ShowsArrows = true }.Named("ScrollRect").UpTo(1000).Wide(InnerWidth),
            Toggle("toggleTrackSkills", () => battle.TrackedClearLogData?.StatData.numberId == log.StatData.numberId,
                isOn => battle.TrackedClearLogData = isOn ? log : null,
                static () => Lang.K.main_popup_clearlog_reference),
            CloseButton(Close));
    }

    private static bool IsAugment(SkillItem skill) => skill.SkillData?.SkillCategory is SkillCategory.Augment;

    /// <summary>Each skill with its number of learned upgrades.</summary>
    private IEnumerable<SkillItem> GetLearnedSkills() =>
        from key in log.Skills
        let skill = battle.SkillManager.GetSkill(key)
        where skill is { SkillCategory: not (SkillCategory.Ultimate or SkillCategory.EquipStone or SkillCategory.Buff) }
        let steps = log.Skills.Count(other => other.StartsWith(key + "_MOD_", StringComparison.Ordinal))
        select new SkillItem(skill, null, 1 + steps, ItemType.Skills, log.StatData.statData);

    private static Tiles Skills(string name, IEnumerable<SkillItem> skills) =>
        Tiles(0, [.. skills.Select(static skill => ItemCell(() => skill, 134))]).Spaced(20, 20).Wide(PageWidth).Named(name);

    /// <summary>Defense and penetration are stored as fractions.</summary>
    private string TextOf(StatType stat)
    {
        var text = log.Stat.GetValueOrDefault(stat, "");
        if (stat is StatType.Attack or StatType.Hp)
            return text;
        var fraction = float.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var value) ? value : 0;
        return StatCategory.FormatValue(stat, fraction);
    }
}
