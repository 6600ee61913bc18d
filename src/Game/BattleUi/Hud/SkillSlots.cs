using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A hero's skills with their cooldowns, larger while there are few. Pressing one explains it and shows its range.</summary>
internal sealed class SkillSlots : Node
{
    private const float LargeSize = 110;
    private const float SmallSize = 84;
    private const float AugmentSize = 72;

    /// <summary>Too small for numbers.</summary>
    private const float TinySize = 50;

    private const float Gap = 4;

    /// <summary>The controls have room for one row of the largest slots.</summary>
    private const float AvailableHeight = 112;

    private const int SlotsPerRow = 8;

    /// <summary>A slot lights up whenever its skill is cast.</summary>
    private const float GlintTime = 0.26f;

    private static readonly SKColor Shade = new(0x900E1F33);

    private readonly Func<Player?> _hero;
    private readonly List<SkillController> _skills = [];
    private readonly int _maxSkills;
    private bool _showsAugments;
    private (PopupTooltip Popup, Node Slot)? _openTooltip;
    private (Player? Hero, int Count) _lastShown;

    /// <param name="hero">Whose skills they are.</param>
    /// <param name="width">Of each row.</param>
    /// <param name="sizes">The slot size for up to this many skills.</param>
    private SkillSlots(Func<Player?> hero, float width, params ReadOnlySpan<(int Count, int PerRow, float Size)> sizes)
    {
        _hero = hero;
        foreach (var (count, perRow, size) in sizes)
        {
            var from = _maxSkills;
            Add(Tiles(perRow).Spaced(size == LargeSize ? 8 : Gap, Gap)
                .Each(() => _skills, skill => size == TinySize ? SlotOf(skill, size) : WithNumbers(SlotOf(skill, size), skill, size))
                .Wide(width).ShownWhile(() => _skills.Count > from && _skills.Count <= count));
            _maxSkills = count;
        }
    }

    /// <summary>Empty slots show new players that skills will appear there.</summary>
    public static SkillSlots Of(BattleManager battle)
    {
        var slots = new SkillSlots(() => battle.Player, 704, (6, 6, LargeSize), (24, SlotsPerRow, SmallSize));
        return slots.With(Row([.. Enumerable.Range(0, 6).Select(static _ => new Box(Palette.Well, 0.2f * LargeSize).Sized(LargeSize, LargeSize))])
            .Spaced(8).Wide(704).Ordered(-1).ShownWhile(() => slots._skills.Count <= 6));
    }

    /// <summary>Extra height for rows that don't fit into the controls.</summary>
    public float ExtraHeight => (_skills.Count - 1) / SlotsPerRow is var extraRows and > 0 ? (extraRows + 1) * (SmallSize + Gap) - Gap - AvailableHeight : 0;

    /// <summary>Small slots for the opponent.</summary>
    public static SkillSlots OfOpponent(Func<Player?> opponent, float width) => new(opponent, width, (16, 8, TinySize));

    /// <summary>Augments with a cooldown: a column of smaller slots that grows upwards.</summary>
    public static SkillSlots OfAugments(BattleManager battle, float left, float bottom)
    {
        var slots = new SkillSlots(() => battle.Player, AugmentSize, (6, 1, AugmentSize)) { _showsAugments = true }.Named("augments");
        return slots.Bound(() => slots._skills.Count, (column, count) => column.At(left, bottom - count * (AugmentSize + Gap)));
    }

    protected override void OnRefresh()
    {
        if (_openTooltip is var (popup, slot) && !popup.IsAbout(slot))
        {
            _openTooltip = null;
            ShowRange(0);
        }
        if (_hero() is not { } hero || (hero, hero.OwnSkills.Count) == _lastShown)
            return;
        _lastShown = (hero, hero.OwnSkills.Count);
        _skills.Clear();
        foreach (var skill in hero.OwnSkills.Values)
        {
            if (skill.HasPanelSlot && _showsAugments == (skill.SkillData.SkillCategory == SkillCategory.Augment) && _skills.Count < _maxSkills)
                _skills.Add(skill);
        }
    }

    private static Node WithNumbers(Node slot, Func<SkillController> skill, float size) => slot.With(
        Label("txtCooldown", () => CooldownTenths(skill()), static tenths => tenths == 0 ? "" : $"{tenths / 10f:0.#}")
            .Sized(0.34f * size).Outlined().Filling(0, 0.58f * size, 0, 0),
        Label("txtLevel", () => skill().LineLevel, static level => level > 1 ? $"{level}" : "")
            .Sized(Math.Max(24, 0.26f * size)).Outlined().Colored(Palette.Value).Right().Filling(0, 0, 0.08f * size, 0.66f * size));

    private TouchArea SlotOf(Func<SkillController> skill, float size)
    {
        var glint = new Box(Palette.Cream, 0.2f * size).Filling(0.03f * size).Faded(0);
        var slot = new TouchArea().Named("skillSlot").Sized(size, size).With(
            new Image().Filling().Bound(skill, (image, controller) => image.Sprite = controller.SkillData.IconFor(_hero())),
            new Image("shade") { IsStretched = true }.Filling(0.03f * size).Tinted(Shade).FilledBy(() => CooldownShare(skill())),
            new Box(default, 0.2f * size) { Border = 0.05f * size }.Filling()
                .Bound(() => skill().SlotTier, static (rim, tier) => rim.BorderColor = Palette.Of((Tier)tier))
                .ShownWhile(() => skill().SlotTier > 0),
            new Box(default, 0.2f * size) { Border = 0.07f * size, BorderColor = Palette.Value }.Filling().ShownWhile(() => skill().RemainChannelingTime > 0),
            glint.Bound(() => skill().UseCount,
                static (glint, _) => glint.Animate(GlintTime, Easing.Linear, progress => glint.Opacity = 0.7f * (1 - progress))));
        slot.Pressed = _ =>
        {
            _openTooltip = (SkillArt.Explain(skill().SkillData, _hero()!, slot), slot);
            ShowRange(_showsAugments ? 0 : skill().GetSkillRange());
        };
        return slot;
    }

    /// <summary>Draws on the ground how far a skill reaches; 0 for none.</summary>
    private void ShowRange(float range) => _hero()?.DetectCollider.ToggleSkillRange(range > 0, range);

    /// <summary>Tenths of a second until ready, or ten for each trigger still needed.</summary>
    private static int CooldownTenths(SkillController skill) => skill switch
    {
        { RemainChannelingTime: > 0 } => 0,
        { RemainCooltime: > 0 } => (int)MathF.Round(skill.RemainCooltime * 10),
        _ => skill.RemainTriggerCount * 10,
    };

    /// <summary>Fills while the skill lasts, then drains as it cools.</summary>
    private static float CooldownShare(SkillController skill) => skill switch
    {
        { RemainChannelingTime: > 0 } => 1 - skill.RemainChannelingTime / Math.Max(0.01f, skill.SkillChannelingTimeOrigin),
        { RemainCooltime: > 0 } => skill.RemainCooltime / Math.Max(0.01f, skill.CooltimeOrigin),
        _ => (float)skill.RemainTriggerCount / Math.Max(1, skill.RemainTriggerCountOrigin),
    };
}
