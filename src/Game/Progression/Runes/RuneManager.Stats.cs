namespace Quorvane.Progression;

public sealed partial class RuneManager
{
    /// <summary>Owned runes add stats, and worn ones add more.</summary>
    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        if (source.Rune is not { } record)
            return;
        AddOwnedStats(record, contentStat.Rune);
        foreach (var (rune, level, _) in GetEquippedRunes(record).OrderBy(entry => entry.Slot))
        {
            foreach (var stat in rune.EquipStats)
            {
                if (stat.SkillName is SkillName.None)
                    AddStat(contentStat.Rune, stat, level);
                else
                    SkillModifier.FindOrAdd(contentStat.RuneSkillModifier, stat.SkillName).SetStat(stat.StatType, stat.GetStat(level));
            }
            if (rune.UniqueSkill is not SkillName.None)
                contentStat.RuneSkills.Add(rune.UniqueSkill);
        }
    }

    /// <summary>The total stats from owned runes.</summary>
    public Dictionary<StatType, BigNumber> GetOwnedStatSummary()
    {
        var stats = new Dictionary<StatType, BigNumber>();
        AddOwnedStats(_saveData, stats);
        return stats;
    }

    private void AddOwnedStats(RuneSaveData record, Dictionary<StatType, BigNumber> stats)
    {
        foreach (var (rune, level, _) in GetOwnedRunes(record))
        {
            foreach (var stat in rune.OwnedStats)
                AddStat(stats, stat, level);
        }
    }

    private IEnumerable<(RuneItem Rune, int Level, RuneSlot Slot)> GetOwnedRunes(RuneSaveData record)
    {
        foreach (var entry in (record.runeList ?? []).Where(entry => entry is { Level: > 0 }).DistinctBy(entry => entry.Key))
        {
            if (GetRune(entry.Key) is { } rune)
                yield return (rune, Math.Min(entry.Level, rune.MaxLevel), (RuneSlot)entry.EquippedSlot);
        }
    }

    /// <summary>The record may be another player's, so only valid slots count, and the first rune of each slot and type.</summary>
    private IEnumerable<(RuneItem Rune, int Level, RuneSlot Slot)> GetEquippedRunes(RuneSaveData record)
    {
        var (slots, types) = (new HashSet<RuneSlot>(), new HashSet<RuneType>());
        foreach (var entry in GetOwnedRunes(record))
        {
            if (entry.Slot.IsValid() && IsTierAllowed(entry.Rune.Tier, entry.Slot) && IsSlotUnlocked(record, entry.Slot)
                && !slots.Contains(entry.Slot) && types.Add(entry.Rune.RuneType) && slots.Add(entry.Slot))
                yield return entry;
        }
    }

    private static void AddStat(Dictionary<StatType, BigNumber> stats, RuneStat stat, int level) =>
        stats[stat.StatType] = stats.GetValueOrDefault(stat.StatType) + stat.GetStat(level);
}
