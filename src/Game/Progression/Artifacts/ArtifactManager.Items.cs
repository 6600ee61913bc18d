namespace Quorvane.Progression;

public sealed partial class ArtifactManager
{
    /// <summary>ArtifactType.None grants a random artifact, of its tier if it has one.</summary>
    public List<ItemBase> Add(ItemBase item) => item switch
    {
        ArtifactItem { SubType: ArtifactType.None } randomArtifact => Grant(Draw(randomArtifact.IsFragment, randomArtifact.Tier, randomArtifact.Amount)),
        ArtifactItem artifact => Grant([(artifact.SubType, artifact.IsFragment, artifact.Amount)]),
        _ => [],
    };

    public List<ItemBase> Add(RewardData reward)
    {
        if (TypeOf(reward) is not { } type)
            return [];
        var (isFragment, amount) = (reward.ItemType is ItemType.ArtifactFragment, reward.Amount.ToBigInteger());
        return Grant(type is ArtifactType.None ? Draw(isFragment, reward.Tier, amount) : [(type, isFragment, amount)]);
    }

    /// <summary>Whole artifacts are spent as fragments.</summary>
    public void Use(ItemBase item)
    {
        if (item is not ArtifactItem spent || GetArtifact(spent.SubType) is not { SaveData: { } record } artifact)
            return;
        var fragments = spent.IsFragment ? spent.Amount : spent.Amount * artifact.CompletedCount;
        if (record.Amount < fragments)
            return;
        record.Amount -= fragments;
        record.use += fragments;
        CheckBadge();
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) => TypeOf(item) is { } type && GetArtifact(type) is { } artifact
        ? CreateItem(artifact, item.ItemType is ItemType.ArtifactFragment, item.Amount.ToBigInteger())
        : null;

    private static ArtifactType? TypeOf(RewardData reward) => reward.ItemType is ItemType.Artifact or ItemType.ArtifactFragment
        && Enum.TryParse<ArtifactType>(reward.SubType, ignoreCase: true, out var type) ? type : null;

    /// <summary>Something to show or grant, without the player's own progress.</summary>
    internal static ArtifactItem CreateItem(ArtifactItem artifact, bool isFragment, BigInteger amount)
    {
        var copy = artifact.Clone(withSaveData: false);
        (copy.IsFragment, copy.Amount) = (isFragment, amount);
        return copy;
    }

    /// <summary>Draws each whole artifact separately, but one for all fragments.</summary>
    private List<(ArtifactType Type, bool IsFragment, BigInteger Amount)> Draw(bool isFragment, Tier tier, BigInteger amount)
    {
        var candidates = GetArtifactList(tier);
        if (candidates.Count == 0)
            return [];
        return isFragment
            ? [(DrawType(), true, amount)]
            : [.. Enumerable.Range(0, (int)amount).Select(_ => (DrawType(), false, BigInteger.One))];

        ArtifactType DrawType() => candidates[Gambler.Gamble(candidates.Count)].SubType;
    }

    private List<ItemBase> Grant(List<(ArtifactType Type, bool IsFragment, BigInteger Amount)> grants)
    {
        var granted = new List<ItemBase>();
        var hasNew = false;
        foreach (var (type, isFragment, amount) in grants)
        {
            if (GetArtifact(type) is not { SaveData: { } record } artifact)
                continue;
            var fragments = isFragment ? amount : amount * artifact.CompletedCount;
            record.get += fragments;
            record.Amount += fragments;
            if (!isFragment && !record.IsActive && amount > 0)
            {
                // The first whole copy is the artifact itself.
                record.Amount -= artifact.CompletedCount;
                RaiseGrade(artifact);
                hasNew = true;
            }
            granted.Add(CreateItem(artifact, isFragment, amount));
        }
        CheckBadge();
        if (hasNew)
            statManager.ScheduleUpdate();
        return granted;
    }
}
