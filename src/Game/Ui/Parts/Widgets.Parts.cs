using SkiaSharp;

namespace Quorvane.Ui;

public static partial class Widgets
{
    private const int StarsPerRow = 5;

    /// <summary>A bar that fills smoothly, with its numbers on it: 3/10. A maximum of 0 means nothing is left to reach: it is full.</summary>
    /// <param name="start">The number at which the bar is empty, if that isn't 0.</param>
    public static Bar Gauge(string name, Func<BigInteger> progress, Func<BigInteger> max, SKColor? color = null, Func<BigInteger>? start = null)
    {
        var lastFraction = -1f;
        return new Bar("bar_back", "bar_fill", color ?? Palette.Progress).With(
            Label(name, () => (progress(), max()), static values =>
                values.Item2.IsZero ? Lang.K.main_max : $"{values.Item1.GetUnitString()}/{values.Item2.GetUnitString()}")
                .Styled(TextStyles.Small.Outlined()).Filling())
            .WhenShown(_ => lastFraction = -1)
            .Bound(() => FractionOf(progress(), max(), start?.Invoke() ?? 0), (bar, fraction) =>
            {
                var from = lastFraction < 0 ? fraction : bar.Value;
                lastFraction = fraction;
                bar.StopAnimations();
                bar.Animate(from == fraction ? 0 : 0.4f, Easing.CubicOut, progress => bar.Value = float.Lerp(from, fraction, progress));
            });
    }

    /// <summary>Five stars for a grade up to ten: from the sixth on, gold stars turn red.</summary>
    public static Flow Stars(Func<int> grade, float size = 36)
    {
        var row = Row().Spaced(2);
        for (var i = 0; i < StarsPerRow; i++)
        {
            var index = i;
            row.Add(Icon(() => index + StarsPerRow < grade() ? "ItemIcon_Star_Red" : index < grade() ? "ItemIcon_Star_Gold" : "ItemIcon_Star_Blank", size));
        }
        return row;
    }

    /// <summary>One of several things, between arrows to the previous and next, which repeat while held. A single one has no arrows.</summary>
    /// <param name="content">What lies between the arrows.</param>
    /// <param name="step">Gets −1 or 1.</param>
    /// <param name="canStep">Whether there is another one in that direction.</param>
    /// <param name="hasBadge">Whether a badge outside refers to one in that direction.</param>
    public static Flow Paged(Node content, Action<int> step, Func<int, bool> canStep, Func<int, bool>? hasBadge = null)
    {
        return Row(Arrow("btnPrev", -1), content.Sharing(), Arrow("btnNext", 1)).Spaced(16);

        UIButton Arrow(string name, int direction)
        {
            var arrow = Button(name, static () => { }, direction < 0 ? Icon("ui_arrow", 48).Mirrored() : Icon("ui_arrow", 48))
                .Neutral().Repeating(0.1f).Sized(92, 92).EnabledWhile(() => canStep(direction)).ShownWhile(() => canStep(-1) || canStep(1));
            arrow.Clicked = () => Popup.KeepInPlace(arrow, () => step(direction));
            return hasBadge is null ? arrow : arrow.Badged(() => hasBadge(direction));
        }
    }

    /// <summary>The name of a stat and its value, one at each end of the line.</summary>
    public static Flow StatLine(string name, Func<string> stat, Func<string> value) => Row(
        Label("txtStatName", stat).Colored(Palette.Muted).Left().Sharing(),
        Label(name, value).Right()).Padded(24, 10).OnWell();

    /// <summary>Makes a press explain the stat.</summary>
    public static UIButton Explaining(this UIButton cell, StatType stat)
    {
        cell.Clicked = () => UIManager.Instance.Pop<PopupTooltip>(
            popup => popup.SetInfo(() => stat.GetStatName(), () => Lang.GetStringFromKey($"stat_{stat}_desc"), cell));
        return cell;
    }

    /// <summary>A percentage, as the player's language writes it.</summary>
    public static string Percent<T>(T number) => $"{number}{Lang.K.main_only_percent}";

    /// <summary>The tag of a bargain: how many times its price it is worth, or how many percent off.</summary>
    public static Flow BenefitTag(Func<int> benefit, bool isDiscount) => Row(
        Label("txtBenefit", benefit, benefit => isDiscount ? Percent(benefit) : $"{benefit}X").Styled(TextStyles.Button).Sized(34),
        Label("txtBenefitText", () => isDiscount ? Lang.K.main_discount_tag : Lang.K.main_best_tag).Styled(TextStyles.Small.Outlined()))
        .Spaced(6).Padded(16, 6).ShownWhile(() => benefit() > 0)
        .With(new Box(new SKColor(0xFFDB4F46), 14) { Border = 5, BorderColor = Palette.Ink }.Filling().Ordered(-1));

    /// <summary>A monster's portrait; a press explains it.</summary>
    public static UIButton MonsterCell(Func<MonsterKey> monster, Func<bool> isBoss, float size = 150)
    {
        var portrait = "";
        var cell = Touchable("btnInfo", () => { }).With(
            FrameArt("card").Ordered(-2),
            Icon(() => portrait, size * 0.86f).Centered(),
            Icon("skull", size * 0.3f).Pinned(1, 0, -6, -6).ShownWhile(isBoss))
            .Sized(size, size).Bound(monster, (_, monster) => portrait = monster.ToString());
        cell.Clicked = () => UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetMonster(monster(), cell));
        return cell;
    }

    /// <summary>What a list shows while it is empty.</summary>
    public static Flow EmptyState(string icon, Func<string> text, Func<bool> isEmpty) => Column(
        Icon(icon, 190).Faded(0.5f),
        Paragraph("txtEmpty", text).Mid().Colored(Palette.Muted).Wide(640)).Spaced(20).Padded(0, 64).Named("emptyGroup").ShownWhile(isEmpty);

    /// <summary>Leads to another place in the game.</summary>
    public static UIButton GotoButton(Func<ViewLocale> locale) => GotoButton(locale, static () => false);

    /// <param name="locale">Where it leads.</param>
    /// <param name="isBest">Whether it is the best of several.</param>
    public static UIButton GotoButton(Func<ViewLocale> locale, Func<bool> isBest)
    {
        var icon = "";
        return Touchable("btnGoto", () => Main.Instance.Get<INavigationManager>().NavigateTo(locale()),
            new Image().Filling().Ordered(-1).Bound(isBest, static (frame, isBest) => frame.Sprite = isBest ? "button_primary" : "card"),
            Icon(() => icon, 84),
            Label("txtGotoName", locale, static locale => locale.GetName()).Sized(34).Left().Sharing()
                .Bound(isBest, static (label, isBest) => label.Style = label.Style with { Outline = isBest ? TextStyles.Button.Outline : 0 }),
            Icon(() => Main.Instance.Get<IContentLockManager>().IsLocked(locale()) ? "ui_lock" : "ui_arrow", 40)).Bound(locale, (button, locale) =>
            {
                button.Named("btnGoto" + locale);
                icon = locale.GetImage()?.Name ?? "";
            })
            .PrimaryWhile(isBest, ButtonKind.Bare).Guarded().Spaced(24).Padded(28, 12).Sized(800, 112);
    }

    private static float FractionOf(BigInteger progress, BigInteger max, BigInteger start) =>
        max <= start ? 1 : Math.Clamp((float)((double)(progress - start) / (double)(max - start)), 0, 1);
}
