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
            _table.ShowFighter(InBattle(StatCalculator.GetPlayerStat() ?? []), showsCaps: true);
        else
            _table.ShowShares(SumOf(type));
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_status_title,
        _table.Build("gridTransform", Inner).UpTo(1180).Wide(Inner).ShownWhile(() => !_table.IsEmpty),
        Nothing("atlas_main_status", static () => Lang.K.main_popup_status_empty, () => _table.IsEmpty),
        CloseButton(Close));

    /// <summary>Overall attack speed has no row here; it is added to weapon and skill speed.</summary>
    private static Dictionary<StatType, BigNumber> InBattle(Dictionary<StatType, BigNumber> stats)
    {
        var combined = new Dictionary<StatType, BigNumber>(stats);
        foreach (var (source, target) in StatInfluence.Additions)
            combined[target] = combined.GetValueOrDefault(target) + stats.GetValueOrDefault(source);
        return combined;
    }

    private Dictionary<StatType, BigNumber> SumOf(ContentStatType type)
    {
        using var contents = stats.CalcStat();
        var sums = new Dictionary<StatType, BigNumber>();
        foreach (var share in SharesOf(type, contents))
            StatCalculator.ApplyStatSource(sums, share);
        return sums;
    }

    private static Dictionary<StatType, BigNumber>[] SharesOf(ContentStatType type, ContentStat contents) => type switch
    {
        ContentStatType.EquipStone => [contents.Workshop],
        ContentStatType.Statue => [contents.Statue],
        ContentStatType.Codex_Equipment => [contents.CodexEquipment],
        ContentStatType.Codex_Skill => [contents.CodexSkill],
        ContentStatType.Artifact => [contents.Artifact, contents.ArtifactCollection],
        _ => [],
    };
}
