namespace Quorvane.BattleUi;

/// <summary>What a battle is called and how far it has come.</summary>
internal static class BattleTexts
{
    public static string GetStageTitle(this BattleManager battle) => battle.BattleContents switch
    {
        BattleContents.Rune or BattleContents.PVP or BattleContents.CoOp => battle.BattleContents.GetBattleContentsName(),
        BattleContents.MainStage when battle.IsChallengeMode =>
            $"[{Lang.K.main_popup_challengemode_title}] {Lang.K.main_battlecontent_chapter(battle.BattleLevel + 1)}",
        BattleContents.MainStage => Lang.K.main_battlecontent_chapter(battle.BattleLevel + 1),
        _ => Lang.K.main_battlecontent_level(battle.BattleContents.GetBattleContentsName(), battle.BattleLevel + 1),
    };

    /// <summary>How to walk, and if necessary, why.</summary>
    public static string GetWalkingText(this BattleManager battle) =>
        battle.BattleContents == BattleContents.Rune ? Lang.K.main_rune_talking_move : Lang.K.main_player_talking_move;

    public static string GetWaveText(this BattleManager battle) => battle.BattleContents == BattleContents.Rune
        ? Lang.K.main_battlecontent_stage(MonsterKey.Monster_RuneDungeonBoss_0.GetMonsterName(), battle.BattleLevel + 1)
        : $"{Lang.K.main_wave} {Math.Min(battle.BattleWaveLevel + 1, battle.BattleWaves.Length)}/{battle.BattleWaves.Length}";

    /// <summary>Why a battle was lost, how far it got, what would have helped, and whether it cost a ticket.</summary>
    public static IEnumerable<string> GetDefeatReasons(this BattleManager battle, BattleResult result)
    {
        if (battle is IGoldTempleBattle { GoldTempleChest.IsDead: true })
            yield return Lang.K.main_fail_treasure;
        else if (battle.Player is { IsDead: true })
            yield return Lang.K.main_fail_dead;
        else if (battle is CoopBattleManager { CapRemainTime: <= 0 })
            yield return Lang.K.main_fail_crowd;
        else if (battle is { BattleTime: > 0, BattleRemainTime: <= 0 })
            yield return Lang.K.main_fail_time;
        if (battle.Progress is { } progress)
            yield return Lang.K.main_fail_done(Percent((int)(100 * progress)));
        else if (battle.Enemies.Find(static enemy => enemy is { Type: CharacterType.Monster_Boss, IsDead: false }) is { } boss)
            yield return Lang.K.main_fail_left(((MonsterKey)boss.Key).GetMonsterName(),
                Percent(Math.Max(1, (int)MathF.Round(100 * boss.Stats.HealthShareWithShield))));
        if (battle is StageBattleManager { IsBossWaveStage: true, ObeliskList.Count: > 0 })
            yield return Lang.K.main_fail_stones;
        if (result.KeepsTicket)
            yield return Lang.K.main_fail_ticket;
    }
}
