namespace Quorvane.Progression;

/// <summary>Presents a stone that has just been made, then leads to its stats.</summary>
public sealed class PopupCreateEquipStone : Popup
{
    private SpiritStoneItem _stone = null!;

    protected override bool ClosesOutside => false;

    public void SetData(SpiritStoneItem stone) => _stone = stone;

    protected override Node Build() => Group(
        Icon("rays", 900).Centered().Rotating().Faded(0.5f),
        Column(
            Icon(() => _stone.GetImage()?.Name, 420).Named("imgEquipstone"),
            Row(Label("txtName", () => _stone.GetName()).Styled(TextStyles.Title).Colored(() => Palette.TextOf(_stone.Tier))).Padded(52, 14).OnPill())
            .Spaced(12).Centered())
        .Filling().WhenShown(group =>
        {
            group.Find("imgEquipstone")!.Reveal(0);
            group.Start(ShowStoneAfterDelay());
        });

    private IEnumerator<Wait> ShowStoneAfterDelay()
    {
        yield return Wait.RealSeconds(1.3f);
        CloseQuietly();
        StoneWidgets.ShowStone(_stone);
    }
}
