namespace Quorvane.Backend;

/// <summary>What other players see of a character.</summary>
public sealed class UserSimpleData
{
    private const int WavesPerChapter = 1000;

    public long numberId { get; set; }
    public string? uid { get; set; }
    public string? name { get; set; }
    public string? guildName { get; set; }
    public int portrait { get; set; }
    public long power { get; set; }

    /// <summary>Chapter and wave in one number; see <see cref="ParseChapter"/>.</summary>
    public int chapter { get; set; }

    public long time { get; set; }
    public int serverIndex { get; set; }
    public UserSimpleStatData? statData { get; set; }

    public void SetChapter(int chapter, int wave) => this.chapter = chapter * WavesPerChapter + wave;

    public (int Chapter, int Wave) ParseChapter() => (chapter / WavesPerChapter, chapter % WavesPerChapter);
}

public sealed class UserSimpleStatData
{
    public EquipmentSaveSimple[]? Equipments { get; set; }
    public SpiritStoneSaveSimple[]? SpiritStones { get; set; }
    public RuneItemSaveSimple[]? Runes { get; set; }
    public int Upgrade { get; set; }
}
