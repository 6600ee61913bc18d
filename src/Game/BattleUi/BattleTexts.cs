namespace Quorvane.BattleUi;

/// <summary>What a battle is called and how far it has come.</summary>
internal static class BattleTexts
{
    public static string StageTitle(this BattleManager battle) => battle.BattleContents switch
    {
        BattleContents.Rune or BattleContents.PVP or BattleContents.CoOp => battle.BattleContents.GetBattleContentsName(),
        BattleContents.MainStage when battle.IsChallengeMode => $"[{Lang.K.main_popup_challengemode_title}] {Lang.K.main_battlecontent_chapter(battle.BattleLevel + 1)}",
        BattleContents.MainStage => Lang.K.main_battlecontent_chapter(battle.BattleLevel + 1),
        _ => Lang.K.main_battlecontent_level(battle.BattleContents.GetBattleContentsName(), battle.BattleLevel + 1),
    };

    public static string WaveText(this BattleManager battle) => battle.BattleContents == BattleContents.Rune
        ? Lang.K.main_battlecontent_stage(MonsterKey.Monster_RuneDungeonBoss_0.GetMonsterName(), battle.BattleLevel + 1)
        : $"{Lang.K.main_wave} {Math.Min(battle.BattleWaveLevel + 1, battle.BattleWaves.Length)}/{battle.BattleWaves.Length}";
}
