namespace Quorvane.Events;

/// <summary>The stand-alone event's harvest board; it closes with the event.</summary>
public sealed class PopupHarvest2048(EventInstance harvest) : Popup
{
    protected override Node Build() => Frame(harvest.GetTitle,
        new Harvest2048BoardView(harvest.GetContent<Harvest2048Content>()!).Sized(InnerWidth, 1130),
        CloseButton(Close)).EachFrame((_, _) =>
        {
            if (IsOpen && !harvest.IsActive())
                Close();
        });

    protected override void OnClosed() => harvest.GetContent<Harvest2048Content>()!.ReportScore();
}
