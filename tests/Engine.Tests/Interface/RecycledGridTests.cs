using Engine.Interface;

namespace Engine.Tests.Interface;

public sealed class RecycledGridTests
{
    private readonly List<int> _items = [.. Enumerable.Range(0, 10_000)];
    private int _madeCells;

    [Fact]
    public void A_few_cells_show_any_part_of_a_long_list()
    {
        var grid = new RecycledGrid(new(100, 100), () => _items.Count, MakeCell) { Gap = new(10) };
        var scroll = new Scroll(new Flow(isRow: false).With(new Node().Sized(50, 200), grid.Wide(330))).At(0, 0, 330, 500);
        using var test = new TestTree(scroll);
        Assert.Equal(["0", "1", "2", "3", "4", "5", "6", "7", "8"], Texts(grid));

        grid.ShowInMiddle(5000);
        test.Step(0.02f);
        Assert.Contains("5000", Texts(grid));
        Assert.InRange(grid.CellOf(5000)!.RectOn(scroll).MidY, 249, 251);
        Assert.InRange(_madeCells, 9, 21);

        grid.ShowInMiddle(9_999);
        test.Step(0.02f);
        Assert.Contains("9999", Texts(grid));

        _items.RemoveRange(4, 9_996);
        test.Step(0.02f);
        Assert.Equal(["0", "1", "2", "3"], Texts(grid));
        Assert.Equal(0, scroll.Offset.Y);

        scroll.IsVisible = false;
        _items.RemoveRange(2, 2);
        scroll.IsVisible = true;
        test.Step(0.02f);
        Assert.Equal(["0", "1"], Texts(grid));

        _items.Clear();
        test.Step(0.02f);
        Assert.Empty(Texts(grid));
    }

    [Theory]
    [InlineData(false, 1, 0)]
    [InlineData(true, 1, 110)]
    [InlineData(true, 4, 0)]
    public void A_short_row_is_centered_on_request(bool isCentered, int count, float left)
    {
        var grid = new RecycledGrid(new(100, 100), () => count, MakeCell) { Gap = new(10), IsCentered = isCentered };
        using var test = new TestTree(new Scroll(grid).At(0, 0, 320, 500));
        Assert.Equal(left, grid.CellOf(0)!.Bounds.Left);
    }

    /// <summary>As in a window that pays out its rewards while it fades out.</summary>
    [Fact]
    public void Cells_of_an_inert_grid_stay_in_place_when_its_list_empties()
    {
        var grid = new RecycledGrid(new(100, 100), () => _items.Count, MakeCell) { IsCentered = true };
        var scroll = new Scroll(grid).At(0, 0, 330, 500);
        using var test = new TestTree(scroll);
        grid.ShowInMiddle(5000);
        var bounds = grid.CellOf(5000)!.RectOnCanvas();
        scroll.IsInert = true;
        _items.Clear();
        grid.Invalidate();
        test.Step(0.02f);
        Assert.Equal(bounds, grid.CellOf(5000)!.RectOnCanvas());
    }

    private Label MakeCell(Slot slot)
    {
        _madeCells++;
        return new Label(TestTree.Plain).Bound(() => _items[slot.Index], static (label, value) => label.Text = $"{value}");
    }

    private static IEnumerable<string> Texts(RecycledGrid grid) =>
        grid.Children.OfType<Label>().Where(cell => cell.IsShown).Select(cell => cell.Text).OrderBy(int.Parse);
}
