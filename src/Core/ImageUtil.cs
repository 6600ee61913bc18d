namespace Quorvane.Core;

/// <summary>Icons by name. An unknown one gets a stand-in that can be seen; without pictures, as in simulations, there is none.</summary>
public static class ImageUtil
{
    private const string Fallback = "Statue_SkillCastSpeedIncrease";

    /// <summary>The packed pictures, given by whoever shows the game.</summary>
    public static SpriteStore? Sprites
    {
        get => Session.State<Holder<SpriteStore>>().Value;
        set => Session.State<Holder<SpriteStore>>().Value = value;
    }

    public static Sprite? GetSpriteFromAtlas(AtlasType atlas, string name)
    {
        if (Sprites is null)
            return null;
        if (TryGetSprite(atlas, name) is { } sprite)
            return sprite;
        Log.Error($"[ImageUtil] {name} sprite is null ");
        return TryGetSprite(AtlasType.main, Fallback);
    }

    /// <summary>The sprite or nothing, without a stand-in.</summary>
    public static Sprite? TryGetSprite(AtlasType atlas, string? name) =>
        !string.IsNullOrEmpty(name) && Sprites is { } sprites && sprites.Knows(name) ? sprites.Find(name) : null;
}
