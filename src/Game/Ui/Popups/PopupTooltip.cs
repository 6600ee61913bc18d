using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Explains one thing beside what was pressed, and points at it.</summary>
public sealed class PopupTooltip : Popup
{
    private const float Margin = 20;
    private const float ArrowInset = 46;

    private Func<string> _name = static () => "";
    private Func<string> _text = static () => "";
    private SKColor _colour;
    private SkillItem? _skill;
    private Node? _target;
    private Node _panel = null!;
    private Node _arrow = null!;

    protected override bool Darkens => false;

    /// <summary>Whether it explains that now.</summary>
    public bool IsAbout(Node target) => IsOpen && _target == target;

    /// <param name="item">What is explained.</param>
    /// <param name="target">What was pressed.</param>
    /// <param name="note">What matters about it just there.</param>
    public void SetItem(ItemBase item, Node target, Func<string>? note = null) =>
        Fill(item.GetName, note is null ? item.GetDescription : () => $"{item.GetDescription()}<br><br>{note()}", Palette.TextOf(item.Tier), target, item as SkillItem);

    public void SetMonster(MonsterKey monster, Node target) =>
        Fill(() => monster.GetMonsterName(), () => monster.GetMonsterDescription(), Palette.Rim, target);

    public void SetInfo(Func<string> title, Func<string> text, Node target) => Fill(title, text, Palette.Rim, target);

    protected override Node Build()
    {
        _arrow = new Drawing(DrawArrow).Sized(56, 40);
        _panel = Column(
            Label("txtName", () => _name()).Styled(TextStyles.Name).Sized(40).Coloured(() => _colour == Palette.Rim ? Palette.Cream : _colour),
            SkillTags(() => _skill?.SkillData),
            Scroll("scroll", Column(Paragraph("txtDescript", () => _text()).ExplainingLinks(() => _target!, () => _skill?.Owner)).Across(Side.Stretch).With(Ground())).UpTo(420))
            .Spaced(18).Across(Side.Stretch).Padded(36, 30).OnPanel().Wide(640).With(Ground());
        return Group(_panel, _arrow).Filling();
    }

    internal override void Open()
    {
        base.Open();
        if (Tree is not null && _target is { IsShown: true })
            Place(_target.RectOnCanvas());
    }

    /// <summary>Whoever presses the explanation itself has read it. One lies below the text, too, which can be scrolled and keeps presses to itself.</summary>
    private UIButton Ground() => Touchable("btnGround", Close).Filling().Ordered(-1);

    /// <summary>A click on what lies beside the explained thing explains that next, as whoever reads along a row expects.</summary>
    private protected override void PressedOutside()
    {
        Close();
        // A choice of cards can't be reached before it sees that nothing lies over it any more.
        Tree!.Refresh();
        var place = Tree.Pointer.Place;
        // Whoever only wants to close it must never buy or begin something with that.
        var others = _target?.Parent?.Children.OfType<UIButton>().Where(static button => button.Kind == ButtonKind.Bare) ?? [];
        // A skill's picture explains itself wherever it lies, also on a card that would be chosen.
        var harmless = UIManager.Instance.Root.All().OfType<UIButton>().Where(static button => IsTab(button) || button.OnlyExplains);
        if (others.Concat(harmless).FirstOrDefault(button => button != _target && Tree.IsReachable(button, place)) is { } next)
            Tree.Pointer.PassOn(() => next.Press());
        // The skills of a battle's bar tell about themselves as soon as they are pressed.
        else if ((_target as TouchArea)?.Parent?.Children.OfType<TouchArea>().FirstOrDefault(area => area != _target && Tree.IsReachable(area, place)) is { } skill)
            Tree.Pointer.PassOn(() => skill.Pressed?.Invoke(new Touch(place)));
    }

    /// <summary>Whether it leads to another page, as the lobby's bottom bar does, too.</summary>
    private static bool IsTab(UIButton button) =>
        button.IsShown && button.Children.Any(static frame => frame is Image { Sprite: "tab_on" or "tab_off" or "nav_on" or "nav_off" });

    /// <summary>Turns what lies behind, too.</summary>
    protected override bool OnWheel(float lines)
    {
        Close();
        Tree!.Pointer.Wheel(lines);
        return true;
    }

    /// <summary>Points up; its foot covers the panel's edge.</summary>
    private static void DrawArrow(Painter painter, Vector2 size)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(4, size.Y);
        outline.LineTo(size.X / 2, 4);
        outline.LineTo(size.X - 4, size.Y);
        using var arrow = outline.Detach();
        var canvas = painter.CanvasFor(SKRect.Create(size.X, size.Y + 3), 0);
        canvas.DrawPath(arrow, painter.Paint(Palette.Panel));
        canvas.DrawPath(arrow, painter.Paint(Palette.Ink, 6));
    }

    private void Fill(Func<string> name, Func<string> text, SKColor colour, Node target, SkillItem? skill = null) =>
        (_name, _text, _colour, _target, _skill) = (name, text, colour, target, skill);

    /// <summary>Above the target where there is room, else below it; never over the edge.</summary>
    private void Place(SKRect target)
    {
        var canvas = Engine.Graphics.Camera.Canvas;
        var size = _panel.Measure(canvas.X);
        var isAbove = target.Top - size.Y - Margin >= Margin + 40;
        var x = Math.Clamp(target.MidX - size.X / 2, Margin, canvas.X - size.X - Margin);
        var y = isAbove ? target.Top - size.Y - Margin : Math.Min(target.Bottom + Margin, canvas.Y - size.Y - Margin);
        _panel.At(x, y);
        _arrow.Around(Math.Clamp(target.MidX, x + ArrowInset, x + size.X - ArrowInset), isAbove ? y + size.Y + 4 : y - 4).Turned(isAbove ? 180 : 0);
        _panel.Hub = new Vector2((target.MidX - x) / size.X, isAbove ? 1 : 0);
    }
}
