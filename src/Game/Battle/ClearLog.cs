using System.Globalization;

namespace Quorvane.Battle;

/// <summary>Shows other players how a battle was won.</summary>
internal static class ClearLog
{
    private const int ShownSkills = 4;

    public static void Upload(BattleManager battle)
    {
        if (battle.Player is not { } hero
            || battle.Services is not { Network.DbManager: { } database }
            || battle.Services.Saves.GetUserSimpleData() is not { } summary)
            return;
        var meter = hero.SkillDamageMeter;
        _ = database.UploadStageClearLog(summary, battle.BattleContents, battle.BattleLevel + 1, [.. hero.OwnSkills.Keys],
            TextOf(hero, StatType.Attack), TextOf(hero, StatType.Hp), TextOf(hero, StatType.Defence), TextOf(hero, StatType.Penetration),
            meter.GetTopDamageSkills(ShownSkills).Select(entry => (entry.Key, entry.Value)), battle.BattleElapsedTime,
            meter.DamageMeter.Select(entry => (entry.Key, entry.Value)).FirstOrDefault(("", 0)));
    }

    /// <summary>Attack and hit points as players see them; other stats as fractions of 1, to a hundredth of a percent.</summary>
    public static string TextOf(Player hero, StatType stat) => stat is StatType.Attack or StatType.Hp
        ? hero.Stats.GetStat(stat).GetUnitString(0)
        : hero.Stats.GetStat(stat).ToFloat().ToString("0.####", CultureInfo.InvariantCulture);
}
