using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>The hero's skills with their cooldowns: a few large ones, or many small ones in two rows.</summary>
internal sealed class SkillSlots : Node
{
    private const int MostLarge = 6;
    private const int SmallPerRow = 12;

    private static readonly SKColor Shade = new(0xA80E1F33);

    private readonly BattleManager _battle;
    private readonly List<SkillController> _skills = [];
    private int _owned = -1;

    public SkillSlots(BattleManager battle)
    {
        _battle = battle;
        Add(Row().Spaced(8).Each(() => _skills, LargeSlot).ShownWhile(() => _skills.Count <= MostLarge),
            Tiles(SmallPerRow).Spaced(4, 4).Each(() => _skills, SmallSlot).ShownWhile(() => _skills.Count > MostLarge));
    }

    protected override void OnRefresh()
    {
        if (_battle.player is not { } hero || hero.ownSkills.Count == _owned)
            return;
        _owned = hero.ownSkills.Count;
        _skills.Clear();
        foreach (var skill in hero.ownSkills.Values)
        {
            if (skill.HasPanelSlot && skill.skillData.skillCategory != SkillCategory.Augment && _skills.Count < 2 * SmallPerRow)
                _skills.Add(skill);
        }
    }

    private Node LargeSlot(Func<SkillController> skill) => Slot(skill, 110).With(
        Label("txtCooldown", () => WaitOf(skill()), static wait => wait > 0 ? wait.ToString() : "").Sized(38).Outlined().Centred(0, -14),
        Label("txtLevel", () => skill().OwnedLevel, static level => Lang.K.main_level(level)).Sized(26).Outlined().Filling(0, 74, 0, 0));

    private Node SmallSlot(Func<SkillController> skill) => Slot(skill, 54);

    private Node Slot(Func<SkillController> skill, float size) => Group(
        new Image().Filling().Bound(skill, (image, own) => image.Sprite = own.skillData.IconFor(_battle.player)),
        new Image("shade") { IsStretched = true }.Filling(0.03f * size).Tinted(Shade).FilledBy(() => CoolingPart(skill()), FillFrom.Top))
        .Sized(size, size);

    /// <summary>Whole seconds, or charges that the skill still waits for.</summary>
    private static int WaitOf(SkillController skill) =>
        skill.remainCooltime > 0 ? (int)MathF.Ceiling(skill.remainCooltime) : skill.remainTriggerCount;

    private static float CoolingPart(SkillController skill) => skill.remainCooltime > 0
        ? skill.remainCooltime / Math.Max(0.01f, skill.cooltime_origin)
        : (float)skill.remainTriggerCount / Math.Max(1, skill.remainTriggerCount_origin);
}
