using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>The board on which runes are dug up.</summary>
public sealed class RuneExcavationSaveData
{
    private const int NotOpened = -1;

    /// <summary>The tiles in the order they are revealed.</summary>
    [JsonProperty] private List<int>? Sequence { get; set; }

    /// <summary>The cell opened at each step.</summary>
    [JsonProperty] private List<int>? OpenedCellIndices { get; set; }

    public int ExcavationCount { get; set; }
    public int ClaimedRewardLevel { get; set; }
    public int TierUpCount { get; set; }
    public bool IsDoubled { get; set; }
    public int OpenedCount { get; set; }
    public int Multiply { get; set; }

    [JsonIgnore] public int SequenceLength => Sequence?.Count ?? 0;
    [JsonIgnore] public int OpenedCellCount => OpenedCellIndices?.Count ?? 0;

    public RuneExcavationTileType GetSequenceTile(int index) => (RuneExcavationTileType)Sequence.At(index);

    public void SetSequence(IEnumerable<RuneExcavationTileType>? tiles) => Sequence = [.. (tiles ?? []).Select(tile => (int)tile)];

    public int GetOpenedCell(int index) => OpenedCellIndices.At(index, NotOpened);

    public void SetOpenedCell(int index, int cellIndex) => (OpenedCellIndices ??= []).SetAt(index, cellIndex);

    public void InitOpenedCells(int size) => OpenedCellIndices = [.. Enumerable.Repeat(NotOpened, size)];

    public void ClearBoardArrays()
    {
        Sequence?.Clear();
        OpenedCellIndices?.Clear();
    }
}
