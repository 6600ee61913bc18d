namespace Quorvane.Progression;

/// <summary>All artifacts by tier, the best first.</summary>
public sealed class PanelUpgradeArtifactList : Flow
{
    private const int Columns = 4;
    private const float CellWidth = 236;

    private readonly ArtifactManager _artifactManager;

    public PanelUpgradeArtifactList(ArtifactManager artifacts) : base(isRow: false)
    {
        _artifactManager = artifacts;
        this.Spaced(12).Across(Align.Stretch).With(
            Row(
                Label("txtOwned", () => _artifactManager.Artifacts.Count(static artifact => artifact.IsActive),
                    owned => $"{Lang.K.main_panel_character_artifact_list} {owned} / {_artifactManager.Artifacts.Count}").Sized(34).Left().Sharing(),
                Button("btnShowStat", static () => UIManager.Instance.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.Artifact)),
                    Icon("atlas_main_status", 50)).Neutral().Sized(92, 84)).Padded(28, 10, 16, 10).OnCard(),
            Scroll("scrollRect", Column(
                [.. _artifactManager.Artifacts.Select(artifact => artifact.Tier).Distinct().OrderDescending().Select(TierList)])
                .Spaced(24).Across(Align.Stretch).Padded(0, 10)).ShowingBadge().Sharing());
    }

    private Flow TierList(Tier tier)
    {
        var artifacts = _artifactManager.GetArtifactList(tier);
        return Column(
            Label("txtTier", () => artifacts.Count(artifact => artifact.IsActive), owned => $"{tier.GetName()}  {owned} / {artifacts.Count}")
                .Styled(TextStyles.Name).Sized(38).Colored(Palette.TextOf(tier)).High(72),
            Tiles(Columns).Spaced(10, 0)
                .With([.. artifacts.Select(static artifact => ArtifactWidgets.ArtifactCell(artifact, ArtifactWidgets.ShowInfo, CellWidth))]))
            .Spaced(14).Padded(16, 20).OnCard();
    }
}

/// <summary>All sets with their artifacts and effects, the most complete first.</summary>
public sealed class PanelUpgradeArtifactSetList : Flow
{
    public PanelUpgradeArtifactSetList(ArtifactManager artifacts) : base(isRow: false)
    {
        var cards = artifacts.Collections.Select(static collection => (Collection: collection, Card: CollectionCard(collection))).ToList();
        var list = Column().Spaced(20).Across(Align.Stretch).Padded(0, 10);
        this.Spaced(12).Across(Align.Stretch).With(ArtifactWidgets.CollectionRule(), Scroll("setContainer", list).ShowingBadge().Sharing()).WhenShown(_ =>
        {
            list.Clear();
            list.Add([.. cards
                .OrderByDescending(static set => set.Collection.Artifacts.Count(static artifact => artifact.IsActive))
                .Select(static set => set.Card)]);
        });
    }

    private static Flow CollectionCard(ArtifactCollectionMetaData collection) => Column(
        Label("txtSetName", collection.GetName).Styled(TextStyles.Name).Sized(36).Colored(Palette.Heading),
        ArtifactWidgets.CollectionDetails(collection, ArtifactWidgets.ShowInfo)).Spaced(14).Padded(24, 22).OnCard();
}
