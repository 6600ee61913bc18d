namespace Quorvane.Core;

/// <summary>Icons by name. Unknown names get a visible fallback; without sprites, as in simulations, there are no icons.</summary>
public static class ImageUtil
{
    private const string Fallback = "Statue_SkillCastSpeedIncrease";

    /// <summary>The packed sprites; null if nothing is displayed.</summary>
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

    /// <summary>The sprite or null, without a fallback.</summary>
    public static Sprite? TryGetSprite(AtlasType atlas, string? name) =>
        !string.IsNullOrEmpty(name) && Sprites is { } sprites && sprites.Contains(name) ? sprites.Find(name) : null;
}
