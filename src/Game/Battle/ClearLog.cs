namespace Quorvane.Battle;

/// <summary>Shows other players with what a battle was won.</summary>
internal static class ClearLog
{
    private const int ShownSkills = 4;

    public static void Upload(BattleManager battle)
    {
        if (battle.player is not { } hero || !Main.Instance.Contains<NetworkManager>()
            || Main.Instance.Get<NetworkManager>() is not { dbManager: { } logs })
            return;
        var meter = hero.skillDamageMeter;
        _ = logs.UploadStageClearLog(battle.battleContents, battle.battleLevel + 1, [.. hero.ownSkills.Keys],
            Text(StatType.Attack, 0), Text(StatType.Hp, 0), Text(StatType.Defence, 2), Text(StatType.Penetration, 2),
            meter.GetTopDamageSkills(ShownSkills).Select(entry => (entry.Key, entry.Value)), battle.battleElapsedTime,
            meter.damageMeter.Select(entry => (entry.Key, entry.Value)).FirstOrDefault(("", 0)));

        string Text(StatType stat, int decimals) => hero.stats.GetStat(stat).GetUnitString(decimals);
    }
}
