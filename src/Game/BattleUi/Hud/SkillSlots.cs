using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>The hero's skills with their cooldowns: large as long as there are few.</summary>
internal sealed class SkillSlots : Node
{
    private const int Most = 24;

    private static readonly SKColor Shade = new(0xA80E1F33);

    /// <summary>Up to how many skills are shown in which size.</summary>
    private static readonly (int Count, int PerRow, float Size)[] Sizes = [(6, 6, 110), (9, 9, 73), (Most, 12, 54)];

    private readonly BattleManager _battle;
    private readonly List<SkillController> _skills = [];
    private int _owned = -1;

    public SkillSlots(BattleManager battle)
    {
        _battle = battle;
        var fewer = 0;
        foreach (var (count, perRow, size) in Sizes)
        {
            var from = fewer;
            Add(Tiles(perRow).Spaced(size > 100 ? 8 : 4, 4).Each(() => _skills, skill => size > 100 ? LargeSlot(skill) : Slot(skill, size))
                .Wide(704).ShownWhile(() => _skills.Count > from && _skills.Count <= count));
            fewer = count;
        }
    }

    protected override void OnRefresh()
    {
        if (_battle.Player is not { } hero || hero.OwnSkills.Count == _owned)
            return;
        _owned = hero.OwnSkills.Count;
        _skills.Clear();
        foreach (var skill in hero.OwnSkills.Values)
        {
            if (skill.HasPanelSlot && skill.SkillData.SkillCategory != SkillCategory.Augment && _skills.Count < Most)
                _skills.Add(skill);
        }
    }

    private Node LargeSlot(Func<SkillController> skill) => Slot(skill, 110).With(
        Label("txtCooldown", () => WaitOf(skill()), static wait => wait > 0 ? wait.ToString() : "").Sized(38).Outlined().Centred(0, -14),
        Label("txtLevel", () => skill().OwnedLevel, static level => Lang.K.main_level(level)).Sized(26).Outlined().Filling(0, 74, 0, 0));

    private Node Slot(Func<SkillController> skill, float size) => Group(
        new Image().Filling().Bound(skill, (image, own) => image.Sprite = own.SkillData.IconFor(_battle.Player)),
        new Image("shade") { IsStretched = true }.Filling(0.03f * size).Tinted(Shade).FilledBy(() => CoolingPart(skill()), FillFrom.Top))
        .Sized(size, size);

    /// <summary>Whole seconds, or charges that the skill still waits for.</summary>
    private static int WaitOf(SkillController skill) =>
        skill.RemainCooltime > 0 ? (int)MathF.Ceiling(skill.RemainCooltime) : skill.RemainTriggerCount;

    private static float CoolingPart(SkillController skill) => skill.RemainCooltime > 0
        ? skill.RemainCooltime / Math.Max(0.01f, skill.CooltimeOrigin)
        : (float)skill.RemainTriggerCount / Math.Max(1, skill.RemainTriggerCountOrigin);
}
