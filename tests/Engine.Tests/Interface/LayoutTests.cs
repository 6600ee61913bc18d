using System.Numerics;
using Engine.Interface;
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class LayoutTests
{
    [Fact]
    public void Rows_share_the_remaining_space_and_skip_floating_and_hidden_nodes()
    {
        var (fixedSize, oneShare, twoShares) = (new Node().Sized(100, 40), new Node().High(80).Sharing(), new Node { Share = 2 }.High(20));
        var floating = new Node().Filling(5);
        var row = new Flow(isRow: true).Spaced(10).Padded(20, 10)
            .With(floating, fixedSize, new Node { IsVisible = false }.Sized(500, 500), oneShare, twoShares);
        using var test = new TestTree(row.At(0, 0, 460, 100));

        Assert.Equal(SKRect.Create(20, 30, 100, 40), fixedSize.Bounds);
        Assert.Equal(SKRect.Create(130, 10, 100, 80), oneShare.Bounds);
        Assert.Equal(SKRect.Create(240, 40, 200, 20), twoShares.Bounds);
        Assert.Equal(SKRect.Create(5, 5, 450, 90), floating.Bounds);
    }

    [Fact]
    public void A_row_is_high_enough_for_a_text_that_wraps_beside_its_neighbor()
    {
        var text = new Label(TestTree.Plain) { Text = "one two three four five six seven eight", IsParagraph = true };
        using var test = new TestTree(new Flow(isRow: false).Across(Align.Stretch)
            .With(new Flow(isRow: true).With(text.Sharing(), new Node().Sized(200, 10))).Wide(450));

        Assert.Equal(text.Height, text.Parent!.Height);
    }

    [Fact]
    public void Nodes_without_a_size_are_as_large_as_their_content()
    {
        var column = new Flow(isRow: false).Spaced(10).Padded(5, 5).With(new Node().Sized(50, 20), new Node().Sized(80, 30));
        var tiles = new Tiles(3).Spaced(10, 10).Wide(320);
        for (var i = 0; i < 5; i++)
            tiles.Add(new Node().Sized(60, 40));
        using var test = new TestTree(new Node().With(column.At(10, 10)), tiles);

        Assert.Equal(new SKSize(90, 70), column.Bounds.Size);
        Assert.Equal(new SKSize(100, 80), column.Parent!.Bounds.Size);
        Assert.Equal(90, tiles.Height);
        Assert.Equal(SKRect.Create(130, 50, 60, 40), tiles.Children[4].Bounds);
    }

    [Fact]
    public void Anchors_pivots_and_transforms_determine_the_place_on_the_canvas()
    {
        var corner = new Node().Sized(40, 20).Pinned(1, 1, 10, 5);
        var parent = new Node().At(100, 200, 300, 100).With(corner);
        using var test = new TestTree(parent);
        Assert.Equal(SKRect.Create(350, 275, 40, 20), corner.RectOnCanvas());

        parent.Scale = new Vector2(2);
        Assert.Equal(SKRect.Create(450, 300, 80, 40), corner.RectOnCanvas());
        Assert.Equal(new Vector2(20, 10), corner.FromCanvas(new Vector2(490, 320)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_reopened_scroll_starts_over_unless_it_keeps_its_place(bool keepsOffset)
    {
        var scroll = new Scroll(new Node().Sized(100, 1000)) { KeepsOffset = keepsOffset }.At(0, 0, 100, 100);
        using var test = new TestTree(scroll);
        scroll.Progress = 1;
        foreach (var isVisible in new[] { false, true })
        {
            scroll.IsVisible = isVisible;
            test.Step(0.02f);
        }
        Assert.Equal(keepsOffset ? 1 : 0, scroll.Progress);
    }

    [Fact]
    public void A_text_measured_before_its_layout_still_gets_its_full_width()
    {
        var (label, other) = (new Label(TestTree.Plain) { Text = "+9" }, new Label(TestTree.Plain) { Text = "+12" });
        using var test = new TestTree(new Flow(isRow: false).With(label, other).At(0, 0, 400, 300));
        label.Text = other.Text;
        label.TextRectOnCanvas();
        test.Tree.LayOut();
        Assert.Equal(other.Width, label.Width);
    }
}
