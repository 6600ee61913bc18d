namespace Quorvane.Social;

/// <summary>Portraits and figures of players.</summary>
public static class PortraitWidgets
{
    private static PortraitManager Portraits => Main.Instance.Get<PortraitManager>();

    public static Node OwnPortrait(float size) => Portrait(static () => 0, Portraits.GetPortraitCode, size);

    public static Node Portrait(Func<RankData> player, float size) => Portrait(() => player().numberId, () => player().portrait, size);

    /// <summary>A player's portrait from its code; knights look as on the field.</summary>
    public static Node Portrait(Func<long> numberId, Func<int> code, float size)
    {
        var (background, image, frame) = (new Image { IsStretched = true }, new Image { IsStretched = true }, new Image { IsStretched = true });
        return Group(background.Filling(size * 0.04f), image.Filling(size * 0.04f), frame.Filling()).Sized(size, size)
            .Bound(() => (numberId(), code()), (_, player) => (background.Sprite, image.Sprite, frame.Sprite) = PartsOf(player.Item1, player.Item2));
    }

    /// <summary>Shows a player's hero with his weapon, or a knight, who is already drawn with one.</summary>
    public static void Show(this FigureImage figure, RankData? player)
    {
        var isKnight = Knights.IsKnight(player?.numberId ?? 0);
        figure.FigureName = player is null ? "" : isKnight ? Knights.FigureOf(player.numberId) : HeroOf(player.numberId).ToString();
        figure.Hold(isKnight ? null : player?.weaponKey);
    }

    /// <summary>Boards don't know which hero others have chosen.</summary>
    private static CharacterKey HeroOf(long numberId) => numberId == Main.Instance.Find<NetworkManager>()?.GetUserNumberId()
        && Main.Instance.Get<CharacterManager>().GetCurrentSelectedCharacter() is { } hero ? hero.Key : CharacterManager.DefaultCharacter;

    private static (string Background, string Image, string Frame) PartsOf(long numberId, int code) => Knights.IsKnight(numberId)
        ? ("PortraitBackground_Court", Knights.PortraitOf(numberId), "PortraitFrame_Plain")
        : Portraits.ResolveMetas(code);
}
