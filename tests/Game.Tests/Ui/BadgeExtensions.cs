namespace Quorvane.Tests.Ui;

internal static class BadgeExtensions
{
    /// <summary>Whether the control, or something in it, has a badge.</summary>
    public static bool HasBadge(this NodeTree tree, string name) =>
        tree.Find<Node>(name).All().Any(static node => node is Image { Sprite: "badge", IsShown: true });
}
