namespace Quorvane.BattleUi;

/// <summary>The last seconds before something begins or ends, one after another in the same place.</summary>
internal static class BigCount
{
    /// <param name="left">Whole seconds; 0 for none.</param>
    public static Label Of(Func<int> left) => Label("txtCountDown", left, static left => $"{left}").Styled(TextStyles.Title).Sized(150).Outlined()
        .Coloured(Palette.Value).ShownWhile(() => left() > 0)
        .Bound(left, static (label, _) => label.Animate(260, Easing.Pop, way => label.Scale = new Vector2(way)));
}
