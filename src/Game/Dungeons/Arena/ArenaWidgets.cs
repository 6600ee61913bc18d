namespace Quorvane.Dungeons;

/// <summary>Shared by the arena's screens.</summary>
internal static class ArenaWidgets
{
    /// <summary>Shows a knight as strong as he is, or was, in the match.</summary>
    public static void ShowProfile(this PvpManager arena, RankData opponent)
    {
        if (Knights.IsKnight(opponent.numberId))
            UserInfoPopupPresenter.Show(arena.GetProfile(opponent));
        else
            UserInfoPopupPresenter.Show(opponent.numberId);
    }

    public static UIButton HeaderButton(string name, Action press, string icon, Func<string> text) =>
        Touchable(name, press, FrameArt("card"), Column(Icon(icon, 66), Label(text).Styled(TextStyles.Small).Wide(140)).Spaced(2).Centered()).Sized(160, 124);

    /// <summary>The change a match makes to the rating.</summary>
    public static string Signed(long change) => change < 0 ? change.ToString() : $"+{change}";
}
