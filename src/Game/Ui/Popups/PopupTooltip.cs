using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Explains what was pressed, and points at it.</summary>
public sealed class PopupTooltip : Popup
{
    private const float Margin = 20;
    private const float ArrowInset = 46;

    private Func<string> _name = static () => "";
    private Func<string> _text = static () => "";
    private SKColor _color;
    private SkillItem? _skill;
    private Node? _target;
    private Node _panel = null!;
    private Node _arrow = null!;

    protected override bool Darkens => false;

    /// <summary>Whether it now explains this.</summary>
    public bool IsAbout(Node target) => IsOpen && _target == target;

    /// <param name="item">What is explained.</param>
    /// <param name="target">What was pressed.</param>
    /// <param name="hint">An extra hint for this place.</param>
    public void SetItem(ItemBase item, Node target, Func<string>? hint = null) =>
        Fill(item.GetName, hint is null ? item.GetDescription : () => $"{item.GetDescription()}<br><br>{hint()}",
            Palette.TextOf(item.Tier), target, item as SkillItem);

    public void SetMonster(MonsterKey monster, Node target) =>
        Fill(() => monster.GetMonsterName(), () => monster.GetMonsterDescription(), Palette.Cream, target);

    public void SetInfo(Func<string> title, Func<string> text, Node target) => Fill(title, text, Palette.Cream, target);

    protected override Node Build()
    {
        _arrow = new Drawing(DrawArrow).Sized(56, 40);
        _panel = Column(
            Label("txtName", () => _name()).Styled(TextStyles.Name).Sized(40).Colored(() => _color),
            SkillTags(() => _skill?.SkillData),
            Scroll("scroll", Column(Paragraph("txtDescript", () => _text()).ExplainingLinks(() => _target!, () => _skill?.Owner))
                .Across(Align.Stretch).With(CloseArea())).UpTo(420))
            .Spaced(18).Across(Align.Stretch).Padded(36, 30).OnPanel().Wide(640).With(CloseArea());
        return Group(_panel, _arrow).Filling();
    }

    internal override void Open()
    {
        base.Open();
        if (Tree is not null && _target is { IsShown: true })
            PlaceNear(_target.RectOnCanvas());
    }

    /// <summary>A press on the tooltip closes it. The text needs a button of its own, since its scroll area swallows presses.</summary>
    private UIButton CloseArea() => Touchable("btnGround", Close).Filling().Ordered(-1);

    /// <summary>A click on a neighbor of the target explains that next, so the player can read along a row.</summary>
    private protected override void OnPressedOutside()
    {
        Close();
        // Cards stay inert until a refresh tells them that nothing covers them any more.
        Tree!.Refresh();
        var position = Tree.Pointer.Position;
        // A click that is meant to close it must never buy or start anything.
        var neighbors = _target?.Parent?.Children.OfType<UIButton>().Where(static button => button.Kind == ButtonKind.Bare) ?? [];
        // A skill's icon only explains itself, even on a card that a click would choose.
        var harmless = UIManager.Instance.Root.All().OfType<UIButton>().Where(static button => IsTab(button) || button.OnlyExplains);
        if (neighbors.Concat(harmless).FirstOrDefault(button => button != _target && Tree.IsReachable(button, position)) is { } nextButton)
            Tree.Pointer.PassOn(() => nextButton.Press());
        // Skills in the battle's bar react to the press, not to the click.
        else if ((_target as TouchArea)?.Parent?.Children.OfType<TouchArea>()
            .FirstOrDefault(area => area != _target && Tree.IsReachable(area, position)) is { } skill)
            Tree.Pointer.PassOn(() => skill.Pressed?.Invoke(new Touch(position)));
    }

    /// <summary>Whether it is a tab, or a button in the lobby's bottom bar.</summary>
    private static bool IsTab(UIButton button) =>
        button.IsShown && button.Children.Any(static frame => frame is Image { Sprite: "tab_on" or "tab_off" or "nav_on" or "nav_off" });

    /// <summary>Scrolls what lies behind.</summary>
    protected override bool OnWheel(float lines)
    {
        Close();
        Tree!.Pointer.Wheel(lines);
        return true;
    }

    /// <summary>Points up; its base covers the panel's edge.</summary>
    private static void DrawArrow(Painter painter, Vector2 size)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(4, size.Y);
        outline.LineTo(size.X / 2, 4);
        outline.LineTo(size.X - 4, size.Y);
        using var arrow = outline.Detach();
        var canvas = painter.CanvasFor(SKRect.Create(size.X, size.Y + 3), 0);
        canvas.DrawPath(arrow, painter.PaintFor(Palette.Panel));
        canvas.DrawPath(arrow, painter.PaintFor(Palette.Ink, 6));
    }

    private void Fill(Func<string> name, Func<string> text, SKColor color, Node target, SkillItem? skill = null) =>
        (_name, _text, _color, _target, _skill) = (name, text, color, target, skill);

    /// <summary>Above the target if there is room, else below it; never off the canvas.</summary>
    private void PlaceNear(SKRect target)
    {
        var canvas = Engine.Graphics.Camera.Canvas;
        var size = _panel.Measure(canvas.X);
        var isAbove = target.Top - size.Y - Margin >= Margin + 40;
        var x = Math.Clamp(target.MidX - size.X / 2, Margin, canvas.X - size.X - Margin);
        var y = isAbove ? target.Top - size.Y - Margin : Math.Min(target.Bottom + Margin, canvas.Y - size.Y - Margin);
        _panel.At(x, y);
        _arrow.CenterAt(Math.Clamp(target.MidX, x + ArrowInset, x + size.X - ArrowInset), isAbove ? y + size.Y + 4 : y - 4).Rotated(isAbove ? 180 : 0);
        _panel.TransformOrigin = new Vector2((target.MidX - x) / size.X, isAbove ? 1 : 0);
    }
}
