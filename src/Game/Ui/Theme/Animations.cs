using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Animations for screens and their contents. All run in real time, even over a paused battle.</summary>
public static class Animations
{
    /// <summary>
    /// A popup pops up from a little smaller; its scrim only fades in, from the given opacity. The fading starts fast, so that what lies
    /// behind stays dark while the previous popup fades out.
    /// </summary>
    public static void PopIn(this Node popup, Node scrim, float darkness, float delay)
    {
        popup.Animate(0.22f, Easing.BackOut, progress => popup.Scale = new Vector2(float.Lerp(0.82f, 1, progress))).After(delay);
        popup.Animate(0.12f, Easing.CubicOut, progress => (popup.Opacity, scrim.Opacity) = (progress, float.Lerp(darkness, 1, progress))).After(delay);
    }

    /// <summary>A whole panel slides up into its place. If it faded in, too, the fight behind would flash up between two panels.</summary>
    public static void SlideIn(this Node panel) =>
        panel.Animate(0.18f, Easing.CubicOut, progress => panel.Shift = new Vector2(0, 48 * (1 - progress)));

    /// <summary>Rewards pop up one after another.</summary>
    public static void Reveal(this Node reward, int index) =>
        reward.Animate(0.26f, Easing.Pop, progress => reward.Scale = new Vector2(progress)).After(0.07f * index);

    /// <summary>Shakes from side to side and settles down, to show that a try has failed.</summary>
    public static void Shake(this Node node) => node.Animate(0.5f, Easing.Linear, progress =>
        node.Shift = new Vector2(progress < 1 ? 48 * MathF.Exp(-3 * progress) * MathF.Sin(7 * MathF.Tau * progress) : 0, 0));

    /// <summary>A white flash where something has arrived.</summary>
    public static void Flash(this Node target)
    {
        var light = new Box(SKColors.White, 22).Filling().RemovedWhenHidden();
        target.Add(light);
        light.Animate(0.25f, Easing.Linear, progress => light.Opacity = 1 - progress).Then(() => target.Remove(light));
    }

    /// <summary>Bits of stone fly off a place on a board and fall.</summary>
    /// <param name="distance">How far they fly, as a multiple of the width of the bounds.</param>
    public static void Crumble(this Node board, SKRect bounds, SKColor stone, float distance)
    {
        var random = board.Tree!.World.Random;
        for (var i = 0; i < 9; i++)
        {
            var offset = new Vector2(random.Range(-1f, 1), random.Range(-1.2f, 0.2f)) * bounds.Width * distance;
            var bit = new Box(stone, 5) { Border = 4, BorderColor = Palette.Ink }
                .Sized(18 + i % 3 * 7, 18 + i % 3 * 7).CenterAt(bounds.MidX, bounds.MidY).RemovedWhenHidden();
            board.Add(bit);
            bit.Animate(0.46f, Easing.Linear, progress => (bit.Shift, bit.Rotation, bit.Opacity) =
                (offset * progress + new Vector2(0, bounds.Height * progress * progress), 300 * progress, 1 - progress * progress))
                .Then(() => board.Remove(bit));
        }
    }

    /// <summary>Removes an animated node when the player leaves the screen. Its animation stops then, and would stay half done.</summary>
    public static T RemovedWhenHidden<T>(this T node) where T : Node
    {
        node.Hidden += () => MainThread.Run(() => node.Parent?.Remove(node));
        return node;
    }

    /// <summary>Rays behind something precious turn slowly.</summary>
    public static T Rotating<T>(this T rays) where T : Node => rays.EachFrame(static (rays, seconds) => rays.Rotation += 20 * seconds);

    /// <summary>The same in a popup. It may stay open for hours, so the rays come to rest.</summary>
    public static T RotatingForAWhile<T>(this T rays) where T : Node =>
        rays.WhenShown(static rays => rays.Animate(12, Easing.QuadOut, progress => rays.Rotation = 120 * progress));
}
