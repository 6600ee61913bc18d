namespace Quorvane.BattleUi;

/// <summary>Three pages about the hero's run: his skills and augments, his stats, and which skills lead to which.</summary>
internal sealed class OwnSkills : Node
{
    private static readonly StatType[] Stats =
    [
        StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration, StatType.CritChance, StatType.CritDamage, StatType.Weapon_AttackSpeed,
        StatType.Skill_AttackSpeed, StatType.MoveSpeed, StatType.Evasion, StatType.DamageReduction, StatType.ExpGain, StatType.SkillDuration, StatType.AllSkillSize,
    ];

    private readonly Player _hero;
    private int _page;

    public OwnSkills(Player hero)
    {
        _hero = hero;
        Add(Row(PageTab(0, static () => Lang.K.main_show_skill), PageTab(1, static () => Lang.K.main_popup_status_title),
                PageTab(2, static () => Lang.K.main_popup_ownskill_skillpath)).At(0, 0, 824, 92),
            Group(Page(0, Skills()), Page(1, StatList()), Page(2, SkillPaths.Build(hero))).OnWell().Filling(0, 96, 0, 0));
    }

    private UIButton PageTab(int page, Func<string> text) => Tab($"tab{page}", () => _page = page, text, () => _page == page).Sharing();

    private Scroll Page(int page, Node content) => Scroll($"page{page}", content).Filling(16).ShownWhile(() => _page == page);

    private Flow Skills()
    {
        var (skills, augments) = (Tiles(5).Spaced(16, 16), Column().Spaced(12).Across(Side.Stretch));
        foreach (var skill in _hero.OwnSkills.OrderBy(static owned => owned.Key, StringComparer.Ordinal).Select(static owned => owned.Value))
        {
            switch (skill.SkillData.SkillCategory)
            {
                case SkillCategory.Ultimate or SkillCategory.EquipStone or SkillCategory.Buff:
                    break;
                case SkillCategory.Augment:
                    augments.Add(Augment(skill));
                    break;
                default:
                    skills.Add(TierCell(130, () => (Tier)skill.SkillData.Tier, () => skill.SkillData.IconFor(_hero), 0.78f)
                        .With(CellAmount("txtLevel", () => Lang.K.main_level(skill.OwnedLevel))));
                    break;
            }
        }
        return Column(skills, augments.Children.Count == 0 ? null
            : Label(static () => Lang.K.main_popup_ownskills_augmentskill).Coloured(Palette.Heading), augments).Spaced(20).Padded(20, 24).Across(Side.Stretch);
    }

    private Flow Augment(SkillController skill) => Row(
        Icon(skill.SkillData.IconFor(_hero), 84),
        Label("txtSkillName", skill.SkillData.GetSkillName).Left().Coloured(Palette.Of((Tier)skill.SkillData.Tier)).Outlined().Sharing()).Spaced(18).Padded(16, 10).OnCard();

    private Flow StatList()
    {
        var rows = Column().Spaced(10).Padded(24, 24).Across(Side.Stretch);
        foreach (var stat in Stats)
        {
            rows.Add(Row(Label(() => stat.GetStatName()).Left().Sharing(),
                Label("txt" + stat, () => _hero.Stats.GetStat(stat), value => (value * stat.GetStatTypePowerValue()).GetUnitString(1) + stat.GetFormat())
                    .Coloured(Palette.Value)).Padded(8, 8));
        }
        return rows;
    }
}
