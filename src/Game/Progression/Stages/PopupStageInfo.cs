namespace Quorvane.Progression;

/// <summary>The talents of a stage's monsters, then the monsters themselves, with the bosses last.</summary>
public sealed class PopupStageInfo(BattleStageDataManager definitions, SkillManager skills) : Popup
{
    private IReadOnlyList<(MonsterKey Key, bool IsBoss)> _monsters = [];
    private List<MonsterSkillData> _talents = [];

    /// <summary>For the main stage the level is the chapter.</summary>
    public void SetData(BattleContents contents, int level)
    {
        var stage = definitions.GetStageData(contents, level);
        var bosses = contents == BattleContents.CoOp ? CoopWaves.Bosses : [stage.BossKey];
        // By the last wave, all monsters have appeared.
        _monsters = [.. stage.StageMonsterData?.Where(monster => monster.WeightIn(stage.MaxWaveLevel - 1) > 0)
                .Select(static monster => (monster.MonsterName, false)) ?? [],
            .. bosses.Where(static boss => boss != MonsterKey.None).Select(static boss => (boss, true))];
        _talents = [.. stage.ChapterSkills?.Where(static skill => skill.SkillName != SkillName.None) ?? []];
    }

    protected override Node Build() => Frame(() => Lang.K.main_popup_stageinfo_title,
        Heading(() => Lang.K.main_popup_stageinfo_talent),
        Column(
            Label("txtNoTalent", () => Lang.K.main_popup_stageinfo_notalent).Colored(Palette.Muted).ShownWhile(() => _talents.Count == 0),
            Column().Spaced(10).Across(Align.Stretch).Each(() => _talents, talent =>
                Label("txtStageTalent", talent, TalentText).Left())).Across(Align.Stretch).Padded(28, 20).OnWell().Wide(800),
        Heading(() => Lang.K.main_popup_stageinfo_monsters),
        Scroll("monsterGrid", Column(Tiles(0).Spaced(14, 14).Each(() => _monsters,
            static monster => MonsterCell(() => monster().Key, () => monster().IsBoss))).Across(Align.Stretch).Padded(8, 12)).UpTo(680).Wide(InnerWidth),
        CloseButton(Close));

    private static Label Heading(Func<string> text) => Label(text).Sized(34).Colored(Palette.Heading);

    private string TalentText(MonsterSkillData talent)
    {
        var stat = skills.GetSkill(talent.SkillName)?.Stats.FirstOrDefault()?.StatType ?? StatType.None;
        var value = stat.IsPercentageExposeStat() ? talent.Value * 100 : talent.Value;
        return string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{talent.SkillName.GetSkillName()} {value:0.###}{stat.GetFormat()}");
    }
}
