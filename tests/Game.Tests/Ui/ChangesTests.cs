using SkiaSharp;

namespace Quorvane.Tests.Ui;

public sealed class ChangesTests
{
    private const float Scale = 0.5f;

    /// <summary>Curved edges differ slightly where a redrawn area cuts them.</summary>
    private const int Tolerance = 12;

    /// <summary>The tops of circles differ more, but only in a few spots.</summary>
    private const int MinDifferences = 100;

    private const int Frames = 80;

    private static readonly SKImageInfo Info = new((int)(Camera.Canvas.X * Scale), (int)(Camera.Canvas.Y * Scale));

    [Fact]
    public void A_visit_to_the_lobby_leaves_nothing_stale()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var drawn = Compare(stage, frame =>
        {
            if (frame == 20)
                stage.Screens.Pop<PopupNotice>(static popup =>
                    popup.SetData(Lang.K.main_notice, Lang.K.main_popup_settings_unsaved, static () => { }, static () => { }));
            if (frame == 50)
                stage.ClosePopup();
            if (frame % 10 == 5)
                stage.Tree.Pointer.Move(new(frame * 15, frame * 25));
        });
        Assert.InRange(drawn, 0.01f, 0.9f);
    }

    [Fact]
    public void A_battle_leaves_nothing_stale()
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(12);
        watched.Run(20);
        stage.Tree.Root.Add(watched.Screen);
        Compare(stage, static _ => { });
    }

    [Fact]
    public void Movement_behind_a_panel_is_not_drawn()
    {
        using var stage = new Stage();
        var mover = new Box(SKColors.White).At(300, 600, 40, 40);
        stage.Tree.Root.Add(mover, Group().OnPanel().At(100, 400, 880, 800));
        var drawn = Compare(stage, frame => mover.Shift = new(frame * 5, 0));
        Assert.Equal(1f / Frames, drawn, 0.001f);
    }

    /// <summary>Such as a scroll bar, which lies partly outside what moves.</summary>
    [Fact]
    public void A_small_step_leaves_nothing_stale()
    {
        using var stage = new Stage();
        var bounds = SKRect.Create(324, 604, 30, 30);
        stage.Tree.Root.Add(new Drawing((painter, _) => painter.CanvasFor(bounds, 0).DrawRect(bounds, painter.PaintFor(SKColors.White))).Filling());
        Compare(stage, frame => bounds.Offset(frame % 2 * 20 - 10, 0));
    }

    /// <summary>Redraws only changes on one picture and everything on another. Returns the share that was redrawn.</summary>
    private static float Compare(Stage stage, Action<int> play)
    {
        using var incremental = SKSurface.Create(Info);
        using var full = SKSurface.Create(Info);
        using var incrementalFinder = new ChangeFinder(incremental.PeekPixels());
        using var fullFinder = new ChangeFinder(full.PeekPixels());
        var drawn = 0L;
        for (var frame = 0; frame < Frames; frame++)
        {
            play(frame);
            stage.Step(1 / 60f);
            foreach (var bounds in incrementalFinder.Redraw(Draw))
                drawn += bounds.Width * bounds.Height;
            fullFinder.Invalidate();
            fullFinder.Redraw(Draw);
            Assert.Equal((frame, null), (frame, FindDifference(incremental, full)));
        }
        return drawn / (float)(Frames * Info.Width * Info.Height);

        void Draw(SKCanvas canvas)
        {
            canvas.Clear(SKColors.Black);
            canvas.Scale(Scale);
            stage.Tree.Draw(canvas);
        }
    }

    private static SKPointI? FindDifference(SKSurface first, SKSurface second)
    {
        using var pixels = first.PeekPixels();
        using var others = second.PeekPixels();
        var (bytes, otherBytes) = (pixels.GetPixelSpan().ToArray(), others.GetPixelSpan().ToArray());
        var differences = Enumerable.Range(0, bytes.Length).Where(i => Math.Abs(bytes[i] - otherBytes[i]) > Tolerance).ToList();
        return differences.Count < MinDifferences
            ? null
            : new SKPointI(differences[0] % pixels.RowBytes / pixels.BytesPerPixel, differences[0] / pixels.RowBytes);
    }
}
