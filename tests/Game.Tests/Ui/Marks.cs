namespace Quorvane.Tests.Ui;

internal static class Marks
{
    /// <summary>Whether a red mark lies on that control, or on something in it.</summary>
    public static bool IsMarked(this ViewTree tree, string name) =>
        tree.Find<Node>(name).All().Any(static node => node is Image { Sprite: "badge", IsShown: true });
}
