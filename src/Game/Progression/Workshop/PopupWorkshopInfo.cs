namespace Quorvane.Progression;

/// <summary>What the workshop produces at each level.</summary>
public sealed class PopupWorkshopInfo(int level, SkillManager skills) : Popup
{
    private const float ListHeight = 840;

    private readonly TabButtonGroup _tabs = new TabButtonGroup()
        .Tab("tabChance", static () => Lang.K.main_popup_equipstone_info_chance)
        .Tab("tabSkill", static () => Lang.K.main_popup_equipstone_info_skill);

    private IReadOnlyList<(Tier Tier, float Chance)> _chances = [];
    private IReadOnlyList<SkillData> _skills = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_workshopinfo_title,
        Paged(Label("txtLevel", () => level, static level => Lang.K.main_level(level)).Styled(TextStyles.Name),
            step => level += step, step => level + step is > 0 and <= WorkshopManager.MaxLevel).Wide(InnerWidth),
        _tabs.High(112).Wide(InnerWidth),
        Column().Spaced(12).Across(Align.Stretch).Sized(InnerWidth, ListHeight).Named("chancePanel").ShownWhile(() => _tabs.Selected.Value == 0)
            .Each(() => _chances, ChanceRow),
        List("skillPanel", () => _skills, InnerWidth, 116, SkillRow).Sized(InnerWidth, ListHeight).ShownWhile(() => _tabs.Selected.Value == 1),
        CloseButton(Close))
        .Bound(() => level, (_, shownLevel) => ShowLevel(shownLevel));

    private static Flow ChanceRow(Func<(Tier Tier, float Chance)> row) => Row(
        TierCell(76, () => row().Tier, static () => "atlas_main_icon_equipstone"),
        Label("txtTierName", () => row().Tier.GetName()).Sized(36).Left().Colored(() => Palette.TextOf(row().Tier)).Sharing(),
        Label("txtTierChance", () => row().Chance, static chance => Percent($"{chance * 100:0.###}")).Sized(36)).Spaced(28).Padded(28, 8).High(108).OnCard();

    /// <summary>Pressing it explains the skill. Skills of later levels are faint.</summary>
    private UIButton SkillRow(Func<SkillData> skill)
    {
        var row = Touchable("btnInfo", static () => { },
            Icon(() => skill().GetSkillImage()?.Name, 84),
            Label("txtSkillName", () => skill().GetSkillName()).Left().Sharing(),
            Label("txtSkillRange", () => (Skill: skill(), level),
                static state => state.Skill.AppearLevel > state.level
                    ? Lang.K.main_level(state.Skill.AppearLevel)
                    : RangeOf(state.Skill, state.level))
                .Colored(Palette.Value).Right())
            .Spaced(20).Padded(20, 8).OnCard().Bound(() => skill().AppearLevel > level, static (row, isAhead) => row.Opacity = isAhead ? 0.5f : 1);
        row.Clicked = () => UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetItem(new SkillItem(skill(), null, 1, ItemType.Skills), row));
        return row;
    }

    /// <summary>From the weakest to the strongest stone of that level.</summary>
    private static string RangeOf(SkillData skill, int level)
    {
        var (stat, (min, max)) = (skill.Stats[0], SpiritStoneStats.GetSkillStrength(level));
        return $"+{StatCategory.FormatValue(stat.StatType, skill.GetSkillBaseStat(stat, min))}"
            + $"~{StatCategory.FormatValue(stat.StatType, skill.GetSkillBaseStat(stat, max))}";
    }

    private void ShowLevel(int shownLevel)
    {
        _chances = [.. SpiritStoneOdds.GetTierChart(shownLevel).Select(static (chance, tier) => ((Tier)tier, chance))];
        _skills = [.. skills.GetEquipStoneSkills().Select(skills.GetSkillRef).OfType<SkillData>().OrderBy(static skill => skill.AppearLevel)];
    }
}
