namespace Quorvane.Core;

public static class BattleContentsExtensions
{
    public static string GetBattleContentsName(this BattleContents contents) => Lang.GetStringFromKey("view_locale_Dungeon" + contents);

    public static string GetBattleContentsDescription(this BattleContents contents) => Lang.GetStringFromKey("main_desc_" + contents);

    /// <summary>How many lines a boss's health bar has there.</summary>
    public static int GetBossLineCount(BattleContents contents, int level) => contents switch
    {
        BattleContents.MainStage or BattleContents.TrainingRoom => level + 2,
        BattleContents.Catacomb or BattleContents.Mine => level + 10,
        BattleContents.Rune => 0,
        _ when Dungeon.Find(contents) is not null => 1,
        _ => throw new ArgumentOutOfRangeException(nameof(contents), contents, null),
    };
}
