using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A card to pick. First a reel of skills spins on it, then it unfolds and shows what it brings.</summary>
internal sealed class SkillCard : UIButton
{
    private const float FoldedWidth = 270;
    private const float UnfoldedWidth = 1000;
    private const float UnfoldTime = 0.1f;

    /// <summary>How far the face may overlap the card's edge.</summary>
    private const float Overlap = 20;

    private const float PicturesPerSecond = 50;

    private readonly SlotMachineSlot _reel = new() { SlotHeight = 150, IconSize = 150, InterpolationTime = 0.15f };
    private readonly Node _face;
    private readonly Node _frame;

    private bool _isUnfolded;

    public SkillCard(SkillData skill, Player hero, float height, Action<SkillCard> pick) : base(() => { }, ButtonKind.Bare)
    {
        (Skill, Role) = (skill, KeyRole.Card);
        Clicked = () => pick(this);
        _frame = Group().OnChoice(() => Palette.Of(_isUnfolded ? (Tier)skill.Tier : Tier.D)).Sized(UnfoldedWidth, height).Pinned(0, 0);
        _reel.Initialize([.. ReelIcons(hero)], skill.IconFor(hero), SlotStopStyle.Overshoot);
        _face = Group(Group(new SkillCardView(skill, hero, false, height)).At(Overlap, Overlap, UnfoldedWidth, height))
            .Sized(UnfoldedWidth + 2 * Overlap, height + 2 * Overlap).Pinned(0, 0, -Overlap, -Overlap);
        _reel.IsFloating = true;
        this.Sized(UnfoldedWidth, height).Named("card").Add(_frame, _reel.At(60, (height - 150) / 2, 150, 150),
            new Box(SKColors.Transparent, 26) { Border = 10, BorderColor = Palette.Value }.Filling(-4).ShownWhile(() => IsSelected), _face);
        _face.IsVisible = false;
    }

    public SkillData Skill { get; }

    /// <summary>Whether it is unfolded and can be picked.</summary>
    public bool IsRevealed { get; private set; }

    public bool IsSelected { get; set; }

    /// <summary>Spins the reel, longer for rarer skills.</summary>
    public void Spin(int extraTurns)
    {
        _frame.Size = _frame.Size with { X = FoldedWidth };
        _reel.StartSlot(2 + extraTurns + 2 * Skill.Tier, PicturesPerSecond);
    }

    /// <summary>Reveals the skill at once, even while its reel runs.</summary>
    public void Unfold()
    {
        if (_isUnfolded)
            return;
        _isUnfolded = true;
        _reel.ShowResultImmediately();
        (_reel.IsVisible, _face.IsVisible) = (false, true);
        _face.Animate(UnfoldTime, Easing.Linear, progress => _face.Opacity = progress);
        _face.IsClipped = true;
        _frame.Animate(UnfoldTime, Easing.CubicOut, Widen).Then(() => (IsRevealed, _face.IsClipped) = (true, false));
    }

    protected override void OnStep(float seconds)
    {
        base.OnStep(seconds);
        if (!_reel.IsRunning)
            Unfold();
    }

    /// <summary>Uncovers the face along with the frame.</summary>
    private void Widen(float progress)
    {
        var width = float.Lerp(FoldedWidth, UnfoldedWidth, progress);
        _frame.Size = _frame.Size with { X = width };
        _face.Size = _face.Size with { X = width };
    }

    private static IEnumerable<string> ReelIcons(Player hero) =>
        hero.SkillManager!.GetCombinationSkills().Take(12).Select(skill => skill.IconFor(hero));
}
