namespace Quorvane.Progression;

/// <summary>How artifacts and what their sets give are shown.</summary>
public static class ArtifactWidgets
{
    /// <summary>An owned artifact with its stars; of others the fragments that have been found.</summary>
    public static UIButton ArtifactCell(ArtifactItem artifact, Action<ArtifactItem> click, float size = 190)
    {
        var artifacts = Main.Instance.Get<ArtifactManager>();
        return Touchable("btn" + artifact.SubType, () => click(artifact),
            Group(TierCell(size * 0.8f, () => artifact.Tier, () => artifact.GetImage()?.Name))
                .Bound(() => artifact.IsActive, static (face, isOwned) => face.Opacity = isOwned ? 1 : 0.45f).Sized(size * 0.8f, size * 0.8f).Pinned(0.5f, 0, 0, 10),
            Stars(() => ArtifactManager.GetGrade(artifact), size * 0.17f).Pinned(0.5f, 1, 0, 4).ShownWhile(() => artifact.IsActive),
            Gauge("gauge", () => BigInteger.Min(artifact.Amount, artifact.CompletedCount), () => artifact.CompletedCount, Palette.ProgressCool)
                .Pinned(0.5f, 1, 0, 4).Sized(size * 0.84f, 36).ShownWhile(() => !artifact.IsActive))
            .Badged(() => artifacts.CheckAvailableLevelUp(artifact, showNotice: false)).Sized(size, size + 28);
    }

    /// <summary>What a set gives from a grade on; faint until it is reached.</summary>
    public static Flow SetEffect(ArtifactCollectionMetaData collection, ArtifactCollectionStatMetaData effect) => Row(
        Icon("ItemIcon_Star_Gold", 34),
        Label("txtStarCount", () => $"{effect.Grade}").Wide(46).Left(),
        Label("txtStatDescription", () => $"{effect.StatType.GetStatName()} +{StatCategory.FormatValue(effect.StatType, effect.Stat)}").Sized(26).Left().Sharing())
        .Spaced(6).Bound(() => ArtifactManager.GetCollectionGrade(collection) >= effect.Grade, static (line, isOn) => line.Opacity = isOn ? 1 : 0.45f);

    /// <summary>All artifacts of the set, and its effects two in a row.</summary>
    public static Flow SetCard(ArtifactCollectionMetaData collection, Action<ArtifactItem> click) => Column(
        Label("txtSetName", collection.GetName).Styled(TextStyles.Name).Sized(36).Coloured(Palette.Heading),
        Row().Spaced(14).Along(Side.Middle).With([.. collection.Artifacts.Select(artifact => ArtifactCell(artifact, click, 176))]),
        Tiles(2).Spaced(16, 4).With([.. collection.CollectionStats.Select(effect => SetEffect(collection, effect).Wide(392))]))
        .Spaced(14).Padded(24, 22);

    public static void Open(ArtifactItem artifact) => UIManager.Instance.Pop<PopupArtifactInfo>(popup => popup.SetData(artifact));
}
