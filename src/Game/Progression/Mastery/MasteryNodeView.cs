using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>A tree node, colored by whether it is locked, open, started or maxed.</summary>
public sealed class MasteryNodeView : Node
{
    private static readonly SKColor OpenColor = Palette.ProgressCool;
    private static readonly SKColor StartedColor = Palette.Progress;
    private static readonly SKColor MaxedColor = Palette.Hp;

    private readonly Node _glow = Icon("rays", 1).Filling(-60).Faded(0);

    public MasteryNodeView(Func<MasteryData> node, Func<bool> isOpen, float size)
    {
        this.Sized(size, size).With(
            _glow,
            new Image().Filling().Bound(() => node().Tag, static (shape, tag) => shape.Sprite = tag is MasteryTag.Core ? "BasicFrame_Hexagon87" : "Circle")
                .Tinted(() => ColorOf(node(), isOpen())),
            Icon(() => node().IconName(), size * 0.56f).Centered().Bound(isOpen, static (icon, isOpen) => icon.Tint = isOpen ? SKColors.White : Palette.Muted),
            Icon(() => node().StatIconName(), size * 0.3f).Pinned(0, 0, 4, 4),
            Icon("ui_lock", size * 0.3f).Pinned(1, 0, 4, 4).ShownWhile(() => !isOpen()),
            Label("txtNodeLevel", () => (Level: node().GetLevel(), node().MaxLevel),
                static progress => progress.Level >= progress.MaxLevel ? Lang.K.main_max : $"{progress.Level}/{progress.MaxLevel}")
                .Styled(TextStyles.Small.Outlined()).Sized(28).Pinned(0.5f, 1, 0, -8).ShownWhile(isOpen));
    }

    protected override void OnHidden() => (_glow.Opacity, Scale) = (0, Vector2.One);

    public void PlayLevelUpFx()
    {
        _glow.Animate(0.5f, Easing.CubicOut, progress => (_glow.Opacity, _glow.Rotation) = (1 - progress, 90 * progress));
        Animate(0.26f, Easing.BackOut, progress => Scale = new Vector2(float.Lerp(0.85f, 1, progress)));
    }

    private static SKColor ColorOf(MasteryData node, bool isOpen) =>
        !isOpen ? Palette.Raised : node.IsMaxLevel() ? MaxedColor : node.GetLevel() > 0 ? StartedColor : OpenColor;
}

/// <summary>Names and icons of nodes.</summary>
internal static class MasteryNodeTexts
{
    public static string IconName(this MasteryData node) =>
        (Main.Instance.Get<SkillManager>().GetSkillRef(node.Stat.SkillName)?.GetSkillImage() ?? node.Stat.StatType.GetStatImageName())?.Name ?? "";

    /// <summary>Icon of the skill stat the node changes.</summary>
    public static string StatIconName(this MasteryData node) =>
        node.Stat.Type is MasteryStatType.SkillModifier ? node.Stat.StatType.GetStatImageName()?.Name ?? "" : "";

    public static string Title(this MasteryData node) => node.Stat.Type switch
    {
        MasteryStatType.SkillModifier => Lang.K.main_labelled(node.Stat.SkillName.GetSkillName(), node.Stat.StatType.GetStatName()),
        MasteryStatType.Skill => node.Stat.SkillName.GetSkillName(),
        _ => node.Stat.StatType.GetStatName(),
    };

    public static string ValueText(this MasteryData node, int level) => "+" + StatCategory.FormatValue(node.Stat.StatType, node.GetStat(level));
}
