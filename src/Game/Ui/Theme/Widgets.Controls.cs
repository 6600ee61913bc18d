namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>A button with a text; <see cref="StyleExtensions"/> sets its kind, icon and badge.</summary>
    public static UIButton Button(string name, Action press, Func<string> text) =>
        new UIButton(press).Named(name).With(Label(text).Styled(TextStyles.Button));

    /// <summary>A button with anything on it, side by side.</summary>
    public static UIButton Button(string name, Action press, params ReadOnlySpan<Node?> children) =>
        new UIButton(press).Named(name).With(children);

    /// <summary>Buys with each click, and again and again while held, until that fails.</summary>
    /// <param name="buy">Gets whether to say what is missing: a held button stops silently.</param>
    public static UIButton BuyButton(string name, Func<bool, bool> buy, params ReadOnlySpan<Node?> children)
    {
        UIButton button = null!;
        return button = Button(name, Buy, children).Repeating(0.1f);

        void Buy()
        {
            if (buy(!button.IsRepeating))
                SFXManager.Instance.PlaySound(SFXType.Purchase);
            else
                button.EndHold();
        }
    }

    /// <summary>What a button does, above what it costs.</summary>
    public static Flow Priced(Func<string> text, Node price) => Column(Label(text).Styled(TextStyles.Button), price).Spaced(0);

    /// <summary>A touchable area without a look of its own, such as a list's cell.</summary>
    public static UIButton Touchable(string name, Action press, params ReadOnlySpan<Node?> children) =>
        new UIButton(press, ButtonKind.Bare).Named(name).With(children);

    /// <summary>A tap anywhere continues, and so do Escape and Return.</summary>
    public static UIButton TapAnywhere(Action press) => Touchable("btnClose", press).As(KeyRole.Back).Filling();

    /// <summary>A checkbox.</summary>
    public static Toggle Toggle(string name, Func<bool> isOn, Action<bool> change, Func<string> text)
    {
        var toggle = new Toggle().Named(name).High(84).Showing(isOn, change);
        var tick = Icon("ui_check", 42).Centered().ShownWhile(() => toggle.IsOn);
        var box = Group(new Box(Palette.Well, 16) { Border = 5, BorderColor = Palette.Rim }.Filling(), tick).Sized(56, 56);
        toggle.Spaced(18).Along(Align.Start).Add(box, Label(text).Left().Colored(Palette.Muted));
        return toggle;
    }

    /// <summary>A knob on a track: green when on, gray when off.</summary>
    public static Toggle Switch(string name, Func<bool> isOn, Action<bool> change)
    {
        var toggle = new Toggle().Named(name).Sized(128, 64).Showing(isOn, change);
        return toggle.With(
            FrameArt("bar_back"),
            new Image("bar_fill").Filling(5).Tinted(() => toggle.IsOn ? Palette.Hp : Palette.Rim),
            new Box(Palette.Cream, 28) { Border = 6, BorderColor = Palette.Ink }.Sized(56, 56).Pinned(0, 0, 4, 4)
                .Bound(() => toggle.IsOn, static (knob, isOn) => knob.Position = new Vector2(isOn ? 68 : 4, 4)));
    }

    /// <summary>The change handler may refuse a change.</summary>
    private static Toggle Showing(this Toggle toggle, Func<bool> isOn, Action<bool> change)
    {
        toggle.Changed += change;
        toggle.Changed += _ => toggle.SetQuietly(isOn());
        return toggle.Bound(isOn, static (toggle, value) => toggle.SetQuietly(value));
    }

    public static Slider Slider(string name, Func<float> value, Action<float> change)
    {
        var thumb = new Box(Palette.Cream, 28) { Border = 6, BorderColor = Palette.Ink }.Sized(56, 56);
        var slider = new Slider(new Image("bar_back").Filling(0, 10, 0, 10), new Image("bar_fill").Tinted(Palette.Progress).Filling(5, 15, 5, 15), thumb)
            .Named(name).Sized(400, 56).Bound(value, static (slider, value) => slider.SetQuietly(value));
        slider.Changed += change;
        // The change handler may round it.
        slider.Changed += _ => slider.SetQuietly(value());
        return slider;
    }

    /// <summary>Shows the selected entry and opens the others; locked ones can be seen but not selected.</summary>
    public static Dropdown Dropdown(string name, Func<int> count, Func<int, string> text,
        Func<int> selectedIndex, Action<int> change, Func<int, bool>? isLocked = null)
    {
        bool CanSelect(int index) => isLocked?.Invoke(index) != true;
        Button Row(int index) => new UIButton(() => { }, ButtonKind.Bare)
            .With(new Box(Palette.Raised, 14).Filling().Ordered(-2),
                Label("txtName", () => text(index)).Left().Sharing()
                    .Bound(() => CanSelect(index), static (name, canSelect) => name.Color = canSelect ? null : Palette.Muted),
                CanSelect(index) ? null : Icon("ui_lock", 36))
            .Padded(20, 0).High(72).Named($"row{index}").EnabledWhile(() => CanSelect(index));
        var dropdown = new Dropdown(count, Row, static rows => Column(rows.Sharing()).Across(Align.Stretch).Padded(12, 12).OnWell())
            .Named(name).Sized(400, 84).Bound(selectedIndex, static (dropdown, value) => dropdown.SetQuietly(value));
        dropdown.Changed += change;
        dropdown.Add(FrameArt("well").Ordered(-2), Label("txtChosen", () => text(dropdown.SelectedIndex)).Filling(24, 0, 72, 0).Left(),
            Icon("ui_arrow", 36).Pinned(1, 0.5f, 24));
        return dropdown;
    }

    /// <summary>A single-line text field.</summary>
    public static TextField TextField(string name, Action<string> change, Func<string> hint)
    {
        var field = new TextField(TextStyles.Label) { HintColor = Palette.Muted }.Named(name)
            .Bound(hint, static (field, value) => field.Hint = value);
        field.Changed += change;
        return field;
    }

    /// <summary>Focuses the field as soon as it appears. Its old text is selected, so that typing replaces it.</summary>
    public static TextField AutoFocused(this TextField field) => field.WhenShown(static field =>
    {
        field.Tree?.Focus(field);
        field.SelectAll();
    });

    /// <summary>A text field in a well, as forms use it. A password can be revealed.</summary>
    public static Flow InWell(this TextField field)
    {
        var well = Row(
            field.Sharing(),
            field.IsPassword
                ? Touchable("btnLook", () => field.IsPassword = !field.IsPassword, Icon(() => field.IsPassword ? "ui_eye_shut" : "ui_eye", 40))
                : null)
            .Padded(28, 22).OnWell().Wide(700);
        field.TouchMargin = well.Padding;
        return well;
    }
}
