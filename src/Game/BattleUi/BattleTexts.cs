namespace Quorvane.BattleUi;

/// <summary>What a battle is called and how far it has come.</summary>
internal static class BattleTexts
{
    public static string StageTitle(this BattleManager battle) => battle.battleContents switch
    {
        BattleContents.Rune or BattleContents.PVP or BattleContents.CoOp => battle.battleContents.GetBattleContentsName(),
        BattleContents.MainStage when battle.isChallengeMode => $"[{Lang.K.main_popup_challengemode_title}] {Lang.K.main_battlecontent_chapter(battle.battleLevel + 1)}",
        BattleContents.MainStage => Lang.K.main_battlecontent_chapter(battle.battleLevel + 1),
        _ => Lang.K.main_battlecontent_level(battle.battleContents.GetBattleContentsName(), battle.battleLevel + 1),
    };

    public static string WaveText(this BattleManager battle) => battle.battleContents == BattleContents.Rune
        ? Lang.K.main_battlecontent_stage(MonsterKey.Monster_RuneDungeonBoss_0.GetMonsterName(), battle.battleLevel + 1)
        : $"{Lang.K.main_wave} {Math.Min(battle.battleWaveLevel + 1, battle.BattleWaves.Length)}/{battle.BattleWaves.Length}";
}
