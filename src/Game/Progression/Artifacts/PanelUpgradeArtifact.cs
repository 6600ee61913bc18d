namespace Quorvane.Progression;

/// <summary>The treasury: boxes to open, all artifacts, and the sets that they make up.</summary>
public sealed class PanelUpgradeArtifact : Flow
{
    private readonly TabButtonGroup _tabs = new();

    public PanelUpgradeArtifact(ArtifactManager artifacts, ArtifactBoxManager boxes, ItemManager items, SaveManager saves) : base(isRow: false)
    {
        _tabs.Tab("tabBoxes", static () => Lang.K.main_panel_character_artifact_open, () => boxes.OnIsBadge.CurrentValue)
            .Tab("tabArtifacts", static () => Lang.K.main_panel_character_artifact_list, () => artifacts.OnIsBadge.CurrentValue)
            .Tab("tabSets", static () => Lang.K.main_panel_character_artifact_set, () => artifacts.HasBadgeInSets);
        this.Spaced(12).Padded(24, 12).Across(Align.Stretch).With(
            _tabs.High(112),
            Group(
                new PanelUpgradeArtifactOpen(boxes, items, saves).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                new PanelUpgradeArtifactList(artifacts).Filling().ShownWhile(() => _tabs.Selected.Value == 1),
                new PanelUpgradeArtifactSetList(artifacts).Filling().ShownWhile(() => _tabs.Selected.Value == 2)).Sharing())
            .WhenShown(page => page._tabs.Select(0));
    }
}
