namespace Quorvane.Dungeons;

/// <summary>What the arena's screens show alike.</summary>
internal static class ArenaWidgets
{
    public static string FigureOf(long numberId) => Knights.IsKnight(numberId) ? Knights.FigureOf(numberId) : "Tuskel";

    /// <summary>Shows somebody of a board. Only a player's weapon is his own.</summary>
    public static void Show(this FigureImage figure, RankData? who)
    {
        figure.Character = who is null ? "" : FigureOf(who.numberId);
        figure.Hold(who is null || Knights.IsKnight(who.numberId) ? null : who.weaponKey);
    }

    /// <summary>A knight is shown as strong as he is, or was, in the match.</summary>
    public static void ShowProfile(this PvpManager arena, RankData opponent)
    {
        if (Knights.IsKnight(opponent.numberId))
            UserInfoPopupPresenter.Show(arena.GetProfile(opponent));
        else
            UserInfoPopupPresenter.Show(opponent.numberId);
    }

    /// <summary>The badge of the tier to which a rating belongs.</summary>
    public static Image TierBadge(Func<long> score, float size) => TierBadge(() => PvpTierTable.GetTier(score()), size);

    public static Image TierBadge(Func<PvpTier> tier, float size) =>
        new Image().Sized(size, size).Bound(tier, static (badge, now) => badge.Sprite = now.GetImage()?.Name ?? "");

    public static UIButton HeaderButton(string name, Action press, string icon, Func<string> text) =>
        Touchable(name, press, FrameArt("card"), Column(Icon(icon, 66), Label(text).Styled(TextStyles.Small).Wide(140)).Spaced(2).Centred()).Sized(160, 124);

    /// <summary>What a match adds to the rating, or takes from it.</summary>
    public static string Signed(long change) => change < 0 ? change.ToString() : $"+{change}";
}
