namespace Quorvane.Core;

/// <summary>Which level of the main stage a level of another content is as hard as.</summary>
public static class ContentLevels
{
    private const int RelicChapter = 9;

    public static int GetContentsUnlockLevel(BattleContents contents) =>
        contents is BattleContents.Relic ? RelicChapter : Dungeon.Find(contents)?.Opens ?? 0;

    /// <summary>At least 1.</summary>
    public static int GetConvertContentsLevel(BattleContents contents, int level)
    {
        var unlock = GetContentsUnlockLevel(contents);
        var converted = contents switch
        {
            BattleContents.IdleStage or BattleContents.MainStage => level,
            BattleContents.Catacomb or BattleContents.GoldTemple or BattleContents.Arsenal or BattleContents.Mine =>
                Math.Min(0.1f * level + 1.3f, 2f) * level - 3,
            BattleContents.Rune => 2f * level - 3,
            BattleContents.Relic => 15f * level - 3,
            _ => 0,
        };
        return Math.Max(1, (int)(unlock + converted));
    }
}
