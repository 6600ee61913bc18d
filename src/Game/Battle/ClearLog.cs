namespace Quorvane.Battle;

/// <summary>Shows other players with what a battle was won.</summary>
internal static class ClearLog
{
    private const int ShownSkills = 4;

    public static void Upload(BattleManager battle)
    {
        if (battle.Player is not { } hero || battle.Services is not { Network.DbManager: { } logs } || battle.Services.Saves.GetUserSimpleData() is not { } summary)
            return;
        var meter = hero.SkillDamageMeter;
        _ = logs.UploadStageClearLog(summary, battle.BattleContents, battle.BattleLevel + 1, [.. hero.OwnSkills.Keys],
            Text(StatType.Attack, 0), Text(StatType.Hp, 0), Text(StatType.Defence, 2), Text(StatType.Penetration, 2),
            meter.GetTopDamageSkills(ShownSkills).Select(entry => (entry.Key, entry.Value)), battle.BattleElapsedTime,
            meter.DamageMeter.Select(entry => (entry.Key, entry.Value)).FirstOrDefault(("", 0)));

        string Text(StatType stat, int decimals) => hero.Stats.GetStat(stat).GetUnitString(decimals);
    }
}
