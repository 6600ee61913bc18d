namespace Quorvane.Progression;

public static class ArtifactWidgets
{
    private const float ImageSize = 150;
    private const float SetCellWidth = 212;

    /// <summary>An artifact with its stars, or with the fragments found if not owned yet.</summary>
    public static UIButton ArtifactCell(ArtifactItem artifact, Action<ArtifactItem> click, float width)
    {
        var artifacts = Main.Instance.Get<ArtifactManager>();
        var name = Paragraph("txtName", artifact.GetName).Mid().Sized(22).Colored(() => artifact.IsActive ? Palette.Cream : Palette.Muted);
        name.IsAtTop = true;
        return Touchable("btn" + artifact.SubType, () => click(artifact),
            Group(TierCell(ImageSize, () => artifact.Tier, () => artifact.GetImage()?.Name))
                .Bound(() => artifact.IsActive, static (face, isOwned) => face.Opacity = isOwned ? 1 : 0.45f)
                .Sized(ImageSize, ImageSize).Pinned(0.5f, 0, 0, 10),
            Stars(() => ArtifactManager.GetGrade(artifact), 32).Pinned(0.5f, 0, 0, ImageSize + 20).ShownWhile(() => artifact.IsActive),
            Gauge("gauge", () => BigInteger.Min(artifact.Amount, artifact.CompletedCount), () => artifact.CompletedCount, Palette.ProgressCool)
                .Pinned(0.5f, 0, 0, ImageSize + 18).Sized(160, 36).ShownWhile(() => !artifact.IsActive),
            name.Pinned(0.5f, 0, 0, ImageSize + 58).Sized(width, 84))
            .Badged(() => artifacts.CheckAvailableLevelUp(artifact, showNotice: false)).Sized(width, ImageSize + 142);
    }

    /// <summary>Explains that a set's artifact with the fewest stars counts.</summary>
    public static Label CollectionRule() =>
        Paragraph("txtSetRule", static () => Lang.K.main_panel_character_artifact_set_stars).Mid().Sized(28).Colored(Palette.Muted);

    /// <summary>One effect of a set; locked until its grade is reached.</summary>
    public static Flow SetEffect(ArtifactCollectionMetaData collection, ArtifactCollectionStatMetaData effect)
    {
        return Row(
            Icon(() => IsOn() ? "ItemIcon_Star_Gold" : "ui_lock", 34),
            Label("txtStarCount", () => $"{effect.Grade}").Colored(Color).Wide(46).Left(),
            Label("txtStatDescription", () => $"{effect.StatType.GetStatName()} +{StatCategory.FormatValue(effect.StatType, effect.Stat)}")
                .Sized(26).Colored(Color).Left().Sharing())
            .Spaced(6);

        bool IsOn() => ArtifactManager.GetCollectionGrade(collection) >= effect.Grade;
        SkiaSharp.SKColor Color() => IsOn() ? Palette.Cream : Palette.Muted;
    }

    /// <summary>The set's artifacts, and its effects in two columns.</summary>
    public static Flow CollectionDetails(ArtifactCollectionMetaData collection, Action<ArtifactItem> click) => Column(
        Row().Along(Align.Middle).With([.. collection.Artifacts.Select(artifact => ArtifactCell(artifact, click, SetCellWidth))]),
        Tiles(2).Spaced(16, 4).With([.. collection.CollectionStats.Select(effect => SetEffect(collection, effect).Wide(392))]))
        .Spaced(14);

    /// <summary>Opens a list with its first badge in view: the common artifacts, which players raise most, are far down.</summary>
    public static Scroll ShowingBadge(this Scroll list) => list.WhenShown(static list => list.NowAndNextFrame(() =>
    {
        var badge = list.Content.All().FirstOrDefault(static node => node is Image { Sprite: "badge", IsShown: true });
        if (badge?.Parent is { } cell && cell.RectOn(list).Bottom > list.Height)
            list.ShowInMiddle(cell);
    }));

    public static void ShowInfo(ArtifactItem artifact) => UIManager.Instance.Pop<PopupArtifactInfo>(popup => popup.SetData(artifact));
}
