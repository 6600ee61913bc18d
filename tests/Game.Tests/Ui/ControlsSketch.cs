namespace Quorvane.Tests.Ui;

/// <summary>Every control of the toolkit on one popup, in all its states.</summary>
public sealed class ControlsSketch : IExhibit
{
    private bool _sells = true;
    private float _volume = 0.7f;

    public Node Build() => Group(Scrim(), Frame(() => "Settings",
        Paragraph("txtDescription", () => "Every <color=#FFDA50>6s</color> a meteor crashes into the thickest crowd for <color=#FFDA50>420%</color> damage and leaves <link=\"burn\"><color=#FF9340>burning ground</color></link> for <color=#FFDA50>4s</color>."),
        Row(Tag(() => "Fire", () => ElementColors.Of(SkillAttribute.Fire).Main), Tag(() => "AOE", () => Palette.Muted),
            Tag(() => "Burn", () => Palette.Muted)).Spaced(10),
        Toggle("toggleAutoSell", () => _sells, on => _sells = on, () => "Sell weak stones at once"),
        Row(Label(() => "Music").Left().Sharing(), Switch("music", () => true, _ => { }), Switch("effects", () => false, _ => { })).Spaced(24).Wide(720),
        Row(Label(() => "Volume").Left().Sharing(), Slider("volume", () => _volume, value => _volume = value)).Wide(720),
        Row(TextField("nickname", _ => { }, () => "Your new name").Filling(24, 0, 24, 0)).OnWell().Sized(720, 84),
        Dropdown("server", () => 5, index => $"Server {index + 1}", () => 1, _ => { }, index => index == 3).Wide(720),
        Row(Button("btnDelete", Ignore, () => "Delete").Danger().Sharing(), Button("btnLocked", Ignore, () => "Locked").EnabledWhile(() => false).Sharing(),
            Button("btnOk", Ignore, () => "Save").Primary().Sharing()).Spaced(20).Wide(824),
        CloseButton(Ignore))).Filling().WhenShown(OpenList);

    private static void OpenList(Node node) => node.Animate(0.1f, Easing.Linear, _ => { }).Then(() => ((Dropdown)node.Find("server")!).Open());

    private static void Ignore() { }
}
