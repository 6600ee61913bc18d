namespace Quorvane.Progression;

/// <summary>One tree of nodes. The first is its root.</summary>
public sealed class MasteryTree(string table, SkillAttribute element = SkillAttribute.None, bool hasTab = true) : IDisposable
{
    private readonly ReactiveProperty<bool> _isBadge = new();

    public IReadOnlyList<MasteryData> Nodes { get; } = Link(DataLoader.DataLoad<MasteryData>($"Data/{table}"));

    /// <summary>The element that potions spent here count towards, if any.</summary>
    public SkillAttribute Element { get; } = element;

    /// <summary>Whether the player can look at the tree.</summary>
    public bool HasTab { get; } = hasTab;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Binds each node to its record, adding those missing in the save.</summary>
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

    /// <summary>The highest-grade node that so many potions can raise; null if none.</summary>
    public MasteryData? FindAffordable(BigInteger potions) => Nodes
        .Where(node => !node.IsMaxLevel() && node.CheckAvailable() && !IsCoreBlocked(node) && node.GetPrice() <= potions).MaxBy(static node => node.Grade);

    /// <summary>The total price of the levels in these records.</summary>
    public int GetTotalPrice(IEnumerable<MasteryNodeSaveData?> records) =>
        Nodes.Zip(records).Sum(pair => pair.First.GetTotalPrice(pair.Second?.Level ?? 0));

    /// <summary>Only one core node per row can be learned.</summary>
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
