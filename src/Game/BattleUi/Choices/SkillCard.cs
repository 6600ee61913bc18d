using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A card to pick. First a reel of skills spins on it, then it unfolds and shows what it brings.</summary>
internal sealed class SkillCard : UIButton
{
    private const float Folded = 270;
    private const float Unfolded = 1000;
    private const float UnfoldTime = 100;

    private readonly Node _reel;
    private readonly Node _face;
    private readonly Node _frame;

    private bool _isUnfolded;

    public SkillCard(SkillData skill, Player hero, float height, Action<SkillCard> pick) : base(() => { }, ButtonKind.Bare)
    {
        Skill = skill;
        Clicked = () => pick(this);
        _frame = Group().OnChoice(() => Palette.Of(_isUnfolded ? (Tier)skill.Tier : Tier.D)).Sized(Unfolded, height).Pinned(0, 0);
        _reel = new Reel([.. Passing(hero), skill.IconFor(hero)]).At(60, (height - 150) / 2, 150, 150);
        _face = Group(new SkillCardView(skill, hero, false, height)).Filling();
        _reel.IsFloating = true;
        this.Sized(Unfolded, height).Named("card").Add(_frame, _reel, _face,
            new Box(SKColors.Transparent, 26) { Border = 10, BorderColour = Palette.Value }.Filling(-4).ShownWhile(() => IsSelected));
        _face.IsVisible = false;
    }

    public SkillData Skill { get; }

    /// <summary>It lies open and can be picked.</summary>
    public bool IsRevealed { get; private set; }

    public bool IsSelected { get; set; }

    /// <summary>Lets the reel run for a while, longer for what is rare.</summary>
    public void Spin(int place)
    {
        var turns = 6 + 2 * place + 6 * Skill.Tier;
        _frame.Size = _frame.Size with { X = Folded };
        _reel.Animate(500 + 20 * turns, Easing.CubicOut, way => ((Reel)_reel).Way = way).Then(Unfold);
    }

    public void Unfold()
    {
        _isUnfolded = true;
        (_reel.IsVisible, _face.IsVisible) = (false, true);
        _face.Animate(UnfoldTime, Easing.Linear, way => _face.Opacity = way);
        _frame.Animate(UnfoldTime, Easing.CubicOut, way => _frame.Size = _frame.Size with { X = float.Lerp(Folded, Unfolded, way) }).Then(() => IsRevealed = true);
    }

    private static IEnumerable<string> Passing(Player hero) =>
        hero.SkillManager!.GetCombinationSkills().Take(12).Select(skill => skill.IconFor(hero));

    /// <summary>Pictures that run past a window and stop at the last one.</summary>
    private sealed class Reel(string[] icons) : Node
    {
        public float Way { get; set; }

        protected override void Draw(Painter painter)
        {
            var place = Way * (icons.Length - 1);
            var (first, moved) = ((int)place, place - (int)place);
            painter.Clip(new SKRect(0, 0, Width, Height), 18);
            painter.Draw("shade", new SKRect(0, 0, Width, Height), Palette.Well);
            painter.Draw(icons[first], SKRect.Create(0, moved * Height, Width, Height), SKColors.White);
            if (moved > 0)
                painter.Draw(icons[first + 1], SKRect.Create(0, (moved - 1) * Height, Width, Height), SKColors.White);
        }
    }
}
