namespace Quorvane.Core;

public static class MineTileTypeExtensions
{
    /// <summary>Whether the tile is picked by weight; gift boxes and portals are placed.</summary>
    public static bool IsChart(this MineTileType type) => type is not (MineTileType.GiftBox or MineTileType.Portal);

    /// <summary>The hits that open an untouched tile.</summary>
    public static int GetHp(this MineTileType type) => type switch
    {
        MineTileType.Rock => 2,
        MineTileType.Obsidian => 3,
        MineTileType.MagicStone => 5,
        _ => 1,
    };

    /// <summary>How often the tile occurs: the deeper the mine, the harder its ground.</summary>
    public static float GetMineTileWeight(this MineTileType type, int level) => type switch
    {
        MineTileType.Rock => MathF.Min(level * 0.003f, 0.3f),
        MineTileType.Obsidian => MathF.Min(level * 0.0015f, 0.15f),
        MineTileType.MagicStone => MathF.Min(level * 0.0005f, 0.05f),
        _ => MathF.Max(1f - level * 0.005f, 0.5f),
    };

    public static float GetRewardWeight(this MineTileType type) => type switch
    {
        MineTileType.Normal => 0.5f,
        MineTileType.Rock or MineTileType.Obsidian or MineTileType.MagicStone => 1f,
        _ => 0.1f,
    };
}
