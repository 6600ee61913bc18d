namespace Quorvane.Tests;

/// <summary>What a player sees on a screen, as lines of text.</summary>
internal static class ScreenText
{
    public static List<string> Read(Node screen) => [.. VisibleNodes(screen).Select(Describe).OfType<string>()];

    /// <summary>Skips nodes that are fading out.</summary>
    public static IEnumerable<Node> VisibleNodes(Node node) => node.IsShown && !node.IsInert ? node.Children.SelectMany(VisibleNodes).Prepend(node) : [];

    private static string? Describe(Node node) => node switch
    {
        Label { Text.Length: > 0 } label => label.Text,
        Image { Sprite.Length: > 0 } image => $"{image.Sprite} {image.Tint}",
        Scroll { Progress: > 0 } scroll => $"{scroll.Name} at {scroll.Progress:P0}",
        Slider slider => $"{slider.Name} at {slider.Value}",
        Box box => $"{box.Color} {box.BorderColor}",
        GameScreen or Engine.Interface.Button => node.Name,
        _ => null,
    };
}
