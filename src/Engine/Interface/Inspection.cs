using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Checks a tree without a window: takes pictures, and finds what no player should see.</summary>
public static class Inspection
{
    /// <summary>Smaller text is unreadable in a window of half the canvas's size.</summary>
    private const float MinTextSize = 20;

    /// <summary>Writes the tree as a PNG, half as large as the canvas.</summary>
    public static void WritePicture(this NodeTree tree, string path)
    {
        using var picture = tree.TakePicture(540);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    public static SKImage TakePicture(this NodeTree tree, int width)
    {
        var height = (int)(width * Camera.Canvas.Y / Camera.Canvas.X);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Black);
        surface.Canvas.Scale(width / Camera.Canvas.X);
        tree.Draw(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>What <see cref="FindContentFaults"/> finds, and buttons that extend past the edge of the screen, one line each.</summary>
    public static IEnumerable<string> FindFaults(this NodeTree tree)
    {
        tree.Refresh();
        return tree.FindContentFaults().Concat(ShownNodes(tree.Root).OfType<Button>().Where(button => ExtendsOffscreen(tree, button))
            .Select(static button => $"{PathOf(button)}: extends past the edge of the screen"));
    }

    /// <summary>Missing sprites and texts, and texts that don't fit, one line each.</summary>
    public static IEnumerable<string> FindContentFaults(this NodeTree tree)
    {
        foreach (var node in ShownNodes(tree.Root))
        {
            switch (node)
            {
                case Image { Sprite.Length: > 0 } image when tree.Sprites.Find(image.Sprite).Page == tree.Sprites.Missing.Page:
                    yield return $"{PathOf(node)}: there is no sprite \"{image.Sprite}\"";
                    break;
                case Label label when label.Text.Contains("###", StringComparison.Ordinal):
                    yield return $"{PathOf(node)}: {label.Text}";
                    break;
                case Label { Text.Length: > 0, Fits: false } label:
                    yield return $"{PathOf(node)}: \"{label.Text}\" doesn't fit into {label.Width:0} × {label.Height:0}";
                    break;
                case Label { Text.Length: > 0, ShownSize: < MinTextSize } label:
                    yield return $"{PathOf(node)}: \"{label.Text}\" is only {label.ShownSize:0.#} high";
                    break;
                case Label { Text.Length: > 0, Parent: Button button } label when label.Height > button.Height:
                    yield return $"{PathOf(node)}: \"{label.Text}\" is taller than its button";
                    break;
                case Label { Text.Length: > 0, IsFloating: false, Parent: Button button } label when label.RectOn(button).Left < 0:
                    yield return $"{PathOf(node)}: \"{label.Text}\" sticks out of its button";
                    break;
            }
        }
    }

    /// <summary>Skips hidden nodes with all their children, since most of a game's screens are hidden.</summary>
    private static IEnumerable<Node> ShownNodes(Node node) => node.IsShown ? node.Children.SelectMany(ShownNodes).Prepend(node) : [];

    private static bool ExtendsOffscreen(NodeTree tree, Button button)
    {
        // It may be moving in from outside.
        if (button.Shift != default)
            return false;
        for (var ancestor = button.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is Scroll)
                return false;
        }
        var canvas = SKRect.Create(-4, -4, Camera.Canvas.X + 8, Camera.Canvas.Y + 8);
        return !canvas.Contains(button.RectOn(tree.Root));
    }

    private static string PathOf(Node node)
    {
        var parentPath = node.Parent is null or { Parent: null } ? "" : PathOf(node.Parent);
        var name = node.Name.Length > 0 ? node.Name : parentPath.Length == 0 ? node.GetType().Name : "";
        return parentPath.Length == 0 ? name : name.Length == 0 ? parentPath : $"{parentPath}/{name}";
    }
}
