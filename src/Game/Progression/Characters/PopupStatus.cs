namespace Quorvane.Progression;

/// <summary>Lists the hero's stats, or only those that one feature adds.</summary>
public sealed class PopupStatus(StatManager stats) : Popup
{
    public enum ContentStatType
    {
        All = 0,
        EquipStone = 2,
        Statue = 3,
        Codex_Equipment = 5,
        Codex_Skill = 6,
        Artifact = 7,
    }

    private readonly StatTable _table = new();

    public void SetStatus(ContentStatType type)
    {
        if (type is ContentStatType.All)
            _table.ShowFighter(ToBattleStats(StatCalculator.GetPlayerStat() ?? []), showsCaps: true);
        else
            _table.ShowBonuses(SumOf(type));
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_status_title,
        _table.Build("gridTransform", InnerWidth).UpTo(1180).Wide(InnerWidth).ShownWhile(() => !_table.IsEmpty),
        EmptyState("atlas_main_status", static () => Lang.K.main_popup_status_empty, () => _table.IsEmpty),
        CloseButton(Close));

    /// <summary>Overall attack speed has no row here; it is added to weapon and skill speed.</summary>
    private static Dictionary<StatType, BigNumber> ToBattleStats(Dictionary<StatType, BigNumber> stats)
    {
        var combined = new Dictionary<StatType, BigNumber>(stats);
        foreach (var (source, target) in StatInfluence.Additions)
            combined[target] = combined.GetValueOrDefault(target) + stats.GetValueOrDefault(source);
        return combined;
    }

    private Dictionary<StatType, BigNumber> SumOf(ContentStatType type)
    {
        using var contentStat = stats.CalcStat();
        var sums = new Dictionary<StatType, BigNumber>();
        foreach (var source in SourcesOf(type, contentStat))
            StatCalculator.ApplyStatSource(sums, source);
        return sums;
    }

    private static Dictionary<StatType, BigNumber>[] SourcesOf(ContentStatType type, ContentStat contentStat) => type switch
    {
        ContentStatType.EquipStone => [contentStat.Workshop],
        ContentStatType.Statue => [contentStat.Statue],
        ContentStatType.Codex_Equipment => [contentStat.CodexEquipment],
        ContentStatType.Codex_Skill => [contentStat.CodexSkill],
        ContentStatType.Artifact => [contentStat.Artifact, contentStat.ArtifactCollection],
        _ => [],
    };
}
