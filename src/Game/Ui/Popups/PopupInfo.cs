namespace Quorvane.Ui;

/// <summary>A title and as much text as it takes.</summary>
public sealed class PopupInfo : Popup
{
    private Func<string> _title = static () => "";
    private Func<string> _info = static () => "";

    public void SetInfo(Func<string> title, Func<string> info) => (_title, _info) = (title, info);

    protected override Node Build() => Frame(() => _title(),
        Column(Scroll("scrollRect", Column(Paragraph("txtInfo", () => _info())).Across(Align.Stretch)).UpTo(1100))
            .Across(Align.Stretch).Padded(28, 24).OnWell().Wide(InnerWidth),
        CloseButton(Close));
}
