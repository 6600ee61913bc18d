namespace Quorvane.BattleUi;

/// <summary>Three pages about the hero's run: his skills and augments, his stats, and which skills lead to which.</summary>
internal sealed class HeroOverview : Node
{
    private const float PageWidth = 792;

    private readonly Player _hero;
    private readonly StatTable _stats = new();
    private int _page;

    public HeroOverview(Player hero)
    {
        _hero = hero;
        _stats.ShowFighter(hero.Stats.Stat.Entries, showsCaps: false);
        Add(Row(PageTab(0, static () => Lang.K.main_show_skill), PageTab(1, static () => Lang.K.main_popup_status_title),
                PageTab(2, static () => Lang.K.main_popup_ownskill_skillpath)).At(0, 0, InnerWidth, 92),
            Group(Page(0, Scroll("page0", Skills())), Page(1, StatPage()), Page(2, Scroll("page2", SkillPaths.Build(hero)))).OnWell().Filling(0, 96, 0, 0));
    }

    private UIButton PageTab(int page, Func<string> text) => Tab($"tab{page}", () => _page = page, text, () => _page == page).Sharing();

    private Node Page(int page, Node content) => content.Filling(16).ShownWhile(() => _page == page);

    /// <summary>Groups each skill with its upgrades, the original first.</summary>
    private Flow Skills()
    {
        var (skills, augments) = (Tiles(2).Spaced(12, 12), Tiles(2).Spaced(12, 12));
        foreach (var skill in _hero.OwnSkills.Values
            .OrderBy(static owned => (owned.GetParentSkillController() ?? owned).SkillData.GetSkillKey(), StringComparer.Ordinal)
            .ThenBy(static owned => owned.GetParentSkillController() is not null)
            .ThenBy(static owned => owned.SkillData.Tier))
        {
            switch (skill.SkillData.SkillCategory)
            {
                case SkillCategory.Ultimate or SkillCategory.EquipStone or SkillCategory.Buff:
                    break;
                case SkillCategory.Augment:
                    augments.Add(SkillRow(skill));
                    break;
                default:
                    skills.Add(SkillRow(skill));
                    break;
            }
        }
        return Column(skills, augments.Children.Count == 0 ? null
            : Label(static () => Lang.K.main_popup_ownskills_augmentskill).Colored(Palette.Heading), augments).Spaced(20).Padded(8, 16).Across(Align.Stretch);
    }

    private UIButton SkillRow(SkillController skill) => Row(
        SkillArt.FramedIcon(skill.SkillData, _hero, 88),
        Column(Label("txtSkillName", skill.SkillData.GetSkillName).Sized(26).Left(),
            Label("txtLevel", () => skill.LineLevel, static level => Lang.K.main_level(level))
                .Sized(24).Colored(Palette.Value).Left().ShownWhile(() => skill.LineLevel > 1))
            .Spaced(2).Across(Align.Stretch).Sharing()).Spaced(18).Padded(18, 12).OnCard().Sharing().Explaining(skill.SkillData, _hero).High(116);

    private Node StatPage() => Group(Luck().At(0, 0, PageWidth, 66), _stats.Build("page1", PageWidth).Filling(0, 72, 0, 0));

    /// <summary>Explains that it pays to keep coins.</summary>
    private UIButton Luck()
    {
        var row = Touchable("btnLuck", static () => { }, Label(static () => Lang.K.main_battle_luck_title),
            Group(new Box(Palette.Rim, 22).Filling(), Icon("ui_info", 30).Centered()).Sized(44, 44),
            Label("txtLuck", () => _hero.GetLuckyCoin(false), static coins => $"{coins}").Colored(Palette.Value).Right().Sharing())
            .Padded(20, 0).OnWell().High(66);
        row.Clicked = () => UIManager.Instance.Pop<PopupTooltip>(popup =>
            popup.SetInfo(static () => Lang.K.main_battle_luck_title, static () => Lang.K.main_battle_luck_desc, row));
        return row;
    }
}
