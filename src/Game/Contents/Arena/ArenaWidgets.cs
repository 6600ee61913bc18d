namespace Quorvane.Contents;

/// <summary>What the arena's screens show alike.</summary>
internal static class ArenaWidgets
{
    /// <summary>Somebody's face in a frame; players are boars.</summary>
    public static Node Portrait(Func<long> numberId, float size) => Group(
        new Box(Palette.Raised, size * 0.2f).Filling(),
        new Image().Filling(size * 0.05f).Bound(numberId, static (face, id) => face.Sprite = Knights.IsKnight(id) ? Knights.PortraitOf(id) : "Portrait_Tuskel"),
        new Box(default, size * 0.2f) { Border = 6, BorderColour = Palette.Ink }.Filling()).Sized(size, size);

    public static Image TierBadge(Func<long> score, float size) => Icon(() => $"Icon_GradeBadge_{PvpTierTable.GetTier(score())}", size);

    /// <summary>What a match adds to the rating, or takes from it.</summary>
    public static string Signed(long change) => change < 0 ? change.ToString() : $"+{change}";
}
