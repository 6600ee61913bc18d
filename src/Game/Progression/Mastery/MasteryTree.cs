namespace Quorvane.Progression;

/// <summary>One tree of nodes. The first is its root.</summary>
public sealed class MasteryTree(string table, SkillAttribute element = SkillAttribute.None, bool hasTab = true) : IDisposable
{
    private readonly ReactiveProperty<bool> _isBadge = new();

    public IReadOnlyList<MasteryData> Nodes { get; } = Link(DataLoader.DataLoad<MasteryData>($"Data/{table}"));

    /// <summary>The element whose points are spent here.</summary>
    public SkillAttribute Element { get; } = element;

    /// <summary>Whether the player can look at the tree.</summary>
    public bool HasTab { get; } = hasTab;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Ties each node to its record; nodes that the save doesn't know yet get one.</summary>
    public void Bind(List<MasteryNodeSaveData> records)
    {
        for (var i = 0; i < Nodes.Count; i++)
        {
            if (i == records.Count)
                records.Add(new MasteryNodeSaveData());
            Nodes[i].SetSaveData(records[i]);
        }
    }

    public void CheckBadge(BigInteger potions) => _isBadge.Value = FindAffordable(potions) is not null;

    /// <summary>The furthest node that so many potions can raise; null when there is none.</summary>
    public MasteryData? FindAffordable(BigInteger potions) => Nodes
        .Where(node => !node.IsMaxLevel() && node.CheckAvailable() && !IsCoreBlocked(node) && node.GetPrice() <= potions).MaxBy(static node => node.Grade);

    /// <summary>What the levels of such a record cost together.</summary>
    public int GetTotalPrice(IEnumerable<MasteryNodeSaveData?> records) =>
        Nodes.Zip(records).Sum(node => node.First.GetTotalPrice(node.Second?.Level ?? 0));

    /// <summary>Among core nodes of one row only one can be learned.</summary>
    public bool IsCoreBlocked(MasteryData node) => node is { Tag: MasteryTag.Core } && node.GetLevel() == 0
        && Nodes.Any(other => other.Tag is MasteryTag.Core && other.Grade == node.Grade && other.GetLevel() > 0);

    public void Dispose() => _isBadge.Dispose();

    private static List<MasteryData> Link(List<MasteryData> nodes)
    {
        foreach (var node in nodes)
        {
            foreach (var index in node.ParentsIndex)
            {
                if (nodes.Find(other => other.Index == index) is { } parent)
                    node.AddParent(parent);
            }
        }
        return nodes;
    }
}
