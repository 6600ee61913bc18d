using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public abstract class ArtifactPage(string tab) : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnUpgrade", "tabUpgradeArtifact", tab);
}

public sealed class ArtifactBoxes() : ArtifactPage("tabBoxes");

public sealed class ArtifactsOfAllTiers() : ArtifactPage("tabArtifacts");

public sealed class ArtifactSets() : ArtifactPage("tabSets");

public sealed class ArtifactOwned : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupArtifactInfo>(static popup =>
        popup.SetData(Main.Instance.Get<ArtifactManager>().GetArtifact(ArtifactType.AncientLegendPlate)!));
}

public sealed class ArtifactToFind : IScreenExhibit
{
    public void Open(UIManager screens) => ItemInfo.Show(new ArtifactItem { SubType = ArtifactType.HunterBoots }, screens.Root);
}

public sealed class ArtifactSetOfLegend : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupArtifactSet>(static popup => popup.SetData(Main.Instance.Get<ArtifactManager>().Collections[8]));
}
