namespace Quorvane.BattleUi;

/// <summary>The face of a skill card: what the skill is called, what it does, and what it belongs to.</summary>
internal sealed class SkillCardView : Node
{
    public const float NormalHeight = 326;

    /// <summary>Where high cards don't fit.</summary>
    public const float LowHeight = 244;

    private const float TextLeft = 268;

    /// <summary>Descriptions up to this length are set larger: most cards only name a number or two.</summary>
    private const int ShortTextLength = 36;

    /// <summary>Up to this many related skills fit beside the tags; more stand in two rows.</summary>
    private const int MaxPerRow = 6;

    /// <param name="skill">What the card shows.</param>
    /// <param name="hero">Whose levels and stones count.</param>
    /// <param name="isOwned">The hero has just got it; otherwise the card describes the next level.</param>
    /// <param name="height">Low cards leave the stars out.</param>
    public SkillCardView(SkillData skill, Player hero, bool isOwned, float height = NormalHeight)
    {
        var skillManager = hero.SkillManager!;
        var baseSkill = skill.ParentSkill == SkillName.None ? skill : skillManager.GetSkillRef(skill.ParentSkill) ?? skill;
        // Upgrades that fit several skills have no element of their own.
        var taggedSkill = skill.Clone();
        taggedSkill.SkillAttribute = baseSkill.SkillAttribute;
        var color = Palette.Of((Tier)skill.Tier);
        var isLow = height < NormalHeight;
        // Fixed now, so a taken card still shows what it brought.
        var level = Math.Clamp(hero.Stats.SkillLevels.GetValueOrDefault(skill.GetSkillKey()) + (isOwned ? 0 : 1), 1, Math.Max(1, skill.MaxLevel));
        string Describe() => skill.GetSkillDescription(level, reader: hero);
        var description = Paragraph("txtDescription", Describe)
            .Sized((isLow ? 26 : 32) + (Describe().Length <= ShortTextLength ? 8 : 0)).ExplainingLinks(reader: () => hero);
        description.IsAtTop = true;
        this.Filling().Add(
            new Box(color.WithAlpha(128), 18) { FadesTo = color.WithAlpha(0), FadesSideways = true }.At(20, 20, 420, height - 40),
            SkillArt.FramedIcon(skill, hero, isLow ? 138 : 180).At(isLow ? 66 : 48, isLow ? 36 : 46),
            isOwned || isLow ? null : Stars(skill, baseSkill),
            Column(
                Row(
                    Column(
                        Label("txtName", skill.GetSkillName).Styled(TextStyles.Name).Colored(Palette.TextOf((Tier)skill.Tier)).Left().High(60),
                        SkillTags(() => taggedSkill)).Spaced(isLow ? 2 : 8).Across(Align.Stretch).Sharing(),
                    RelatedSkills(skill, hero)),
                description.Sharing(), AffectedSkills.Row(skill, hero)).Spaced(isLow ? 2 : 8).Across(Align.Stretch)
                    .At(TextLeft, isLow ? 24 : 34, 696, height - (isLow ? 42 : 58)),
            Flag(skill));
    }

    private static ClearLogData? FollowedLog => BattleManager.Instance?.TrackedClearLogData;

    /// <summary>Marks skills of the followed run, or new skills if none is followed. The player can change that while the cards are open.</summary>
    private static Node Flag(SkillData skill) =>
        Group(FrameArt("flag_new"),
            Label(static () => FollowedLog is null ? Lang.K.main_skill_new : Lang.K.main_skill_reference).Sized(28).Outlined().Filling(0, 0, 18, 0))
            .At(-14, 6, 128, 48)
            .ShownWhile(() => FollowedLog?.Skills.Contains(skill.GetSkillKey())
                ?? skill is { ParentSkill: SkillName.None, SkillCategory: SkillCategory.Normal });

    /// <summary>What the skill combines from or into, and the skills that require it.</summary>
    private static Flow? RelatedSkills(SkillData skill, Player hero)
    {
        var skillManager = hero.SkillManager!;
        var combinations = skill.IsCombination
            ? [.. skill.Prerequisite.Select(prerequisite => skillManager.GetSkillRef(prerequisite.Key)!)]
            : skillManager.GetCombinationsWith(skill.SkillKey);
        var unlocked = skillManager.GetHigherSkillNames(skill.SkillKey).ConvertAll(name => skillManager.GetSkillRef(name)!);
        var count = combinations.Count + unlocked.Count;
        if (count == 0)
            return null;
        var battle = hero.Battle!;
        var chapter = SkillCardPicker.ChapterOf(battle.BattleContents, battle.BattleLevel, battle.IsChallengeMode);
        var size = count switch { <= 3 => 64, <= 5 => 46, _ => 38 };
        var columns = count <= MaxPerRow ? MaxPerRow : MaxPerRow / 2;
        return Row(
            RelatedIcons(static () => Lang.K.main_popup_selectskill_combinationskill, combinations, combination => combination.IsCombination
                ? () => string.Join(" + ", combination.Prerequisite.Select(static prerequisite => prerequisite.Key.GetSkillName()))
                    + (FirstChapter(combination) is { } first ? "<br>" + first : "")
                : null),
            RelatedIcons(static () => Lang.K.main_skill_opens, unlocked, related => () => FirstChapter(related) ?? Lang.K.main_skill_opened_by_card))
            .Spaced(16).Across(Align.Start);

        // Null when this battle offers the skill already.
        string? FirstChapter(SkillData related) => related.AppearChapter > chapter ? Lang.K.main_skill_from_chapter(related.AppearChapter + 1) : null;

        Flow? RelatedIcons(Func<string> heading, List<SkillData> skills, Func<SkillData, Func<string>?> note) => skills.Count == 0 ? null : Column(
            Label(heading).Sized(24).Colored(Palette.Muted).High(32),
            Tiles(0, [.. skills.Select(related => Icon(related.IconFor(hero), size - 4).Explaining(related, hero, note(related)).Sized(size, size))])
                .Spaced(2, 2).Wide(Math.Min(skills.Count, columns) * (size + 2) - 2)).Spaced(2);
    }

    /// <summary>One star for the skill and one for each of its upgrades; the one this card brings blinks.</summary>
    private static Flow? Stars(SkillData skill, SkillData baseSkill)
    {
        if (baseSkill.ChildSkills is not { Count: > 0 } children || skill.IsModular)
            return null;
        var currentStar = baseSkill == skill ? 0 : 1 + children.IndexOf(skill.SkillKey);
        var row = Row().Spaced(2).Along(Align.Middle).At(30, 248, 216, 40);
        var size = Math.Min(40, 216f / (children.Count + 1));
        for (var star = 0; star <= children.Count; star++)
        {
            row.Add(Group(Icon("ui_star_off", size), star > currentStar ? null : star < currentStar ? Icon("ui_star", size) : Icon("ui_star", size)
                .WhenShown(static icon => icon.Animate(1, Easing.Swing, progress => icon.Opacity = progress).Forever())));
        }
        return row;
    }
}
