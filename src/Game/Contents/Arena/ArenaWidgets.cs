namespace Quorvane.Contents;

/// <summary>What the arena's screens show alike.</summary>
internal static class ArenaWidgets
{
    /// <summary>Somebody's face in a frame; players are boars.</summary>
    public static Node Portrait(Func<long> numberId, float size) => Group(
        new Box(Palette.Raised, size * 0.2f).Filling(),
        new Image().Filling(size * 0.05f).Bound(numberId, static (face, id) => face.Sprite = Knights.IsKnight(id) ? Knights.PortraitOf(id) : "Portrait_Tuskel"),
        new Box(default, size * 0.2f) { Border = 6, BorderColour = Palette.Ink }.Filling()).Sized(size, size);

    public static FigureImage Figure(long numberId) => new(Knights.IsKnight(numberId) ? Knights.FigureOf(numberId) : "Tuskel");

    /// <summary>The badge of the tier to which a rating belongs.</summary>
    public static Image TierBadge(Func<long> score, float size) => TierBadge(() => PvpTierTable.GetTier(score()), size);

    public static Image TierBadge(Func<PvpTier> tier, float size) =>
        new Image().Sized(size, size).Bound(tier, static (badge, now) => badge.Sprite = $"Icon_GradeBadge_{now}");

    /// <summary>What a match adds to the rating, or takes from it.</summary>
    public static string Signed(long change) => change < 0 ? change.ToString() : $"+{change}";
}
