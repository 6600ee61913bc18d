namespace Quorvane.Progression;

/// <summary>Lists the hero's stats, or those that one content adds to him.</summary>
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

    /// <summary>What quickens everything has no line of its own and counts towards others there.</summary>
    private static Dictionary<StatType, BigNumber> InBattle(Dictionary<StatType, BigNumber> stats)
    {
        var formed = new Dictionary<StatType, BigNumber>(stats);
        foreach (var (source, target) in StatInfluence.Additions)
            formed[target] = formed.GetValueOrDefault(target) + stats.GetValueOrDefault(source);
        return formed;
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
