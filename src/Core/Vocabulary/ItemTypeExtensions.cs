namespace Quorvane.Core;

public static class ItemTypeExtensions
{
    /// <summary>The type whose handler looks after the item.</summary>
    public static ItemType GetManagerType(this ItemType type) => type is ItemType.ArtifactFragment ? ItemType.Artifact : type;
}
