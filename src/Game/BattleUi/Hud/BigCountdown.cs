namespace Quorvane.BattleUi;

/// <summary>A big countdown to the start or end of something.</summary>
internal static class BigCountdown
{
    /// <param name="seconds">Whole seconds; 0 for none.</param>
    public static Label Of(Func<int> seconds) => Label("txtCountDown", seconds, static seconds => $"{seconds}").Styled(TextStyles.Title).Sized(150).Outlined()
        .Colored(Palette.Value).ShownWhile(() => seconds() > 0)
        .Bound(seconds, static (label, _) => label.Animate(0.26f, Easing.Pop, progress => label.Scale = new Vector2(progress)));
}
