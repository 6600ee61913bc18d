namespace Quorvane.BattleUi;

/// <summary>The hero on the ribbon of his result: in the light with his weapon if he won, or flat on his back.</summary>
internal static class ResultHero
{
    private const float Size = 360;
    private const int StarCount = 3;

    /// <summary>From the winner's feet to the window, and to the tips of his mane.</summary>
    private const float Gap = 30;
    private const float Height = 390;

    public static Node Ribbon(bool hasWon) => hasWon
        ? Widgets.Ribbon(static () => Lang.K.main_win)
        : Widgets.Ribbon(static () => Lang.K.main_fail, "ribbon_defeat");

    /// <summary>Long results leave no room for him.</summary>
    public static Flow WithHero(this Flow result, Player? hero, bool hasWon)
    {
        if (hero is null)
            return result;
        var figure = new FigureImage(hero.Animator.FigureName) { IsMirrored = hasWon };
        return result.With((hasWon ? Winner(figure, hero.PlayerState.WeaponKey, result) : Loser(figure))
            .ShownWhile(() => result.Bounds.Top > Size).Ordered(-2));
    }

    private static Node Winner(FigureImage figure, EquipmentKey weapon, Node result)
    {
        figure.Hold(weapon);
        return Group(
            Icon("rays", 760).Centered().Faded(0.6f).Rotating(),
            figure.Filling().WhenShown(static hero => hero.Delay(0.42f).Then(() => hero.Play(Motion.Strike))))
            .Sized(Size, Size).Pinned(0.5f, 0, 0, -Size - Gap)
            .Bound(() => result.Bounds.Top,
                static (winner, top) => (winner.TransformOrigin, winner.Scale) = (new Vector2(0.5f, 1), new Vector2(Math.Min(1, (top - Gap) / Height))));
    }

    private static Node Loser(FigureImage figure)
    {
        var loser = Group(figure.Sized(Size, Size).Centered().Rotated(90)).Sized(Size, Size).Pinned(0.5f, 0, 0, 16 - Size);
        for (var star = 0; star < StarCount; star++)
        {
            var phase = star / (float)StarCount;
            loser.Add(Icon("stun", 44).Centered().EachFrame((spark, seconds) =>
            {
                phase = (phase + 0.45f * seconds) % 1;
                var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
                spark.Position = new Vector2(70 + 130 * cos, -134 + 24 * sin);
            }));
        }
        return loser;
    }
}
