namespace Quorvane.BattleUi;

/// <summary>A big countdown to the start or end of something.</summary>
internal static class BigCount
{
    /// <param name="left">Whole seconds; 0 for none.</param>
    public static Label Of(Func<int> left) => Label("txtCountDown", left, static left => $"{left}").Styled(TextStyles.Title).Sized(150).Outlined()
        .Coloured(Palette.Value).ShownWhile(() => left() > 0)
        .Bound(left, static (label, _) => label.Animate(260, Easing.Pop, progress => label.Scale = new Vector2(progress)));
}
