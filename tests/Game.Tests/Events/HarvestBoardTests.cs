namespace Quorvane.Tests.Events;

public class HarvestBoardTests
{
    private const int Size = Harvest2048Config.BoardSize;

    /// <summary>The first row of the board, with # for a locked cell.</summary>
    [Theory]
    [InlineData(HarvestDirection.Left, "0 2 0 2 4 4", "4 8 0 0 0 0", 12)]
    [InlineData(HarvestDirection.Left, "2 2 2 0 0 0", "4 2 0 0 0 0", 4)]
    [InlineData(HarvestDirection.Right, "2 2 2 0 0 0", "0 0 0 0 2 4", 4)]
    [InlineData(HarvestDirection.Left, "2 2 2 2 0 0", "4 4 0 0 0 0", 8)]
    [InlineData(HarvestDirection.Left, "2 # 2 2 0 0", "2 # 4 0 0 0", 4)]
    [InlineData(HarvestDirection.Left, "1024 1024 2048 2048 0 0", "2048 2048 2048 0 0 0", 2048)]
    [InlineData(HarvestDirection.Left, "4 2 4 0 0 0", null, 0)]
    [InlineData(HarvestDirection.Up, "2 2 0 0 0 0", null, 0)]
    public void Equal_tiles_merge_once_starting_at_the_edge(HarvestDirection direction, string row, string? expected, int sum)
    {
        var board = new Harvest2048Board(Size);
        board.Bind(ReadRow(row, out var mask), mask);
        Assert.Equal(expected is not null, board.TryMove(direction, out var result));
        Assert.Equal(ReadRow(expected ?? row, out _), board.Cells);
        Assert.Equal(sum, result.MergedSum);
    }

    [Fact]
    public void A_move_reports_where_each_tile_went()
    {
        var board = new Harvest2048Board(Size);
        board.Bind(ReadRow("2 4 0 0 2 2", out var mask), mask);
        board.TryMove(HarvestDirection.Right, out var result);
        Assert.Equal([new HarvestTileMerge(5, 4, 5, 4)], result.Merges);
        Assert.Equal([new HarvestTileMove(1, 4), new HarvestTileMove(0, 3)], result.Moves);
    }

    /// <summary>Two rows of two cells.</summary>
    [Theory]
    [InlineData("2 4 8 16", true)]
    [InlineData("2 2 4 8", false)]
    [InlineData("2 4 2 8", false)]
    [InlineData("2 4 4 8", true)]
    [InlineData("2048 2048 4 8", true)]
    [InlineData("2 4 8 0", false)]
    public void A_full_board_is_blocked_when_no_equal_tiles_touch(string cells, bool isBlocked)
    {
        var board = new Harvest2048Board(2);
        board.Bind([.. cells.Split(' ').Select(int.Parse)], 0b1111);
        Assert.Equal(isBlocked, board.IsFullAndBlocked);
    }

    internal static List<int> ReadRow(string row, out long mask)
    {
        var cells = row.Split(' ');
        mask = cells.Select(static (cell, index) => cell == "#" ? 0 : 1L << index).Sum();
        return [.. cells.Select(static cell => cell == "#" ? 0 : int.Parse(cell)), .. new int[Size * (Size - 1)]];
    }
}
