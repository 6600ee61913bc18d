namespace Quorvane.Progression;

/// <summary>One set with its members and what it gives.</summary>
public sealed class PopupArtifactSet : Popup
{
    private ArtifactCollectionMetaData _collection = null!;

    public void SetData(ArtifactCollectionMetaData collection) => _collection = collection;

    protected override Node Build() => Frame(() => _collection.GetName(),
        Column().Bound(() => _collection, (column, collection) =>
        {
            column.Clear();
            column.Add(ArtifactWidgets.CollectionDetails(collection, ShowMember));
        }),
        ArtifactWidgets.CollectionRule().Wide(InnerWidth),
        CloseButton(Close));

    private void ShowMember(ArtifactItem artifact)
    {
        CloseQuietly();
        ArtifactWidgets.ShowInfo(artifact);
    }
}
