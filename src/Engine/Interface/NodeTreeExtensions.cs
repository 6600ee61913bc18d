using System.Numerics;

namespace Engine.Interface;

/// <summary>Controls a screen by the names of its nodes, for tests and the tutorial.</summary>
public static class NodeTreeExtensions
{
    /// <summary>Where to click on a control: in the middle, or near its top or bottom.</summary>
    private static readonly Vector2[] ClickPointFractions = [new(0.5f), new(0.5f, 0.1f), new(0.5f, 0.9f)];

    /// <summary>The topmost shown node of that name and type. Names joined by a slash also give its ancestors.</summary>
    public static T Find<T>(this NodeTree tree, string name) where T : Node =>
        tree.TryFind<T>(name) ?? throw new InvalidOperationException($"No {typeof(T).Name} \"{name}\" is shown.");

    public static bool Shows(this NodeTree tree, string name) => tree.TryFind<Node>(name) is not null;

    /// <summary>Presses and releases a button; false when it is disabled or refuses.</summary>
    public static bool Press(this NodeTree tree, string name) => tree.Find<Button>(name).Press();

    /// <summary>What a label says, without its tags.</summary>
    public static string Read(this NodeTree tree, string name) => new Text.RichText(tree.Find<Label>(name).Text).Plain;

    /// <summary>The names of all buttons that are shown.</summary>
    public static string ListButtons(this NodeTree tree) =>
        string.Join(' ', tree.Root.All().OfType<Button>().Where(static button => button.IsShown).Select(static button => button.Name));

    /// <summary>What a click there would get to.</summary>
    public static Node? NodeAt(this NodeTree tree, Vector2 point) => tree.Root.HitTest(point);

    /// <summary>Whether a click there would get to the node, or to something on it.</summary>
    public static bool IsReachable(this NodeTree tree, Node node, Vector2 point) => tree.NodeAt(point)?.IsIn(node) == true;

    /// <summary>Where a click reaches the control, or at least a part of it such as a link; null when it is covered.</summary>
    public static Vector2? ClickPointOf(this NodeTree tree, Node control)
    {
        var bounds = control.RectOnCanvas();
        Vector2? pointOnPart = null;
        foreach (var fraction in ClickPointFractions)
        {
            var point = new Vector2(bounds.Left, bounds.Top) + fraction * new Vector2(bounds.Width, bounds.Height);
            var hit = tree.Root.HitTest(point);
            if (hit == control)
                return point;
            if (hit?.IsIn(control) == true)
                pointOnPart ??= point;
        }
        return pointOnPart;
    }

    /// <summary>As <see cref="Find"/>, or null if there is none.</summary>
    public static T? TryFind<T>(this NodeTree tree, string name) where T : Node
    {
        tree.Refresh();
        return Search(tree.Root, name.Split('/')) as T;

        static Node? Search(Node node, ReadOnlySpan<string> names)
        {
            for (var i = node.Children.Count - 1; i >= 0; i--)
            {
                var child = node.Children[i];
                if (!child.IsShown || child.IsInert)
                    continue;
                var remaining = child.Name == names[0] ? names[1..] : names;
                if (remaining.IsEmpty && child is T)
                    return child;
                if (Search(child, remaining.IsEmpty ? names : remaining) is { } found)
                    return found;
            }
            return null;
        }
    }
}
