namespace Quorvane.Startup;

/// <summary>The title screen with the start-up's progress, or with the available choices.</summary>
internal sealed class PanelLanding : Node
{
    private const float BarSpeed = 6;

    private static readonly (string Sprite, float X, float Y, float Size)[] Props =
    [
        ("prop_tree", 170, 560, 300), ("prop_tree", 930, 590, 320), ("prop_bush", 420, 520, 150), ("prop_tree", 20, 900, 330), ("prop_tree", 1070, 940, 320),
        ("prop_rock", 880, 1230, 170), ("prop_fence", 170, 1290, 240),
    ];

    private readonly LandingManager _landing;
    private float _shownProgress;

    public PanelLanding(LandingManager landing)
    {
        _landing = landing;
        this.Named(nameof(PanelLanding)).Filling().Ordered(Layers.Panels).With(
            Background(), Logo(), ProgressSection(), SignIn(isGuestKnown: true), SignIn(isGuestKnown: false),
            Button("btnPlay", () => landing.Choose(LoginManager.Instance.GetLoginType()), static () => Lang.K.main_landing_play).Primary().Guarded()
                .Sized(460, 132).Pinned(0.5f, 1, 0, 250).ShownWhile(() => landing.Buttons == LandingButtons.Play),
            Label("txtVersion", static () => Lang.K.main_version(VersionUtils.GetDisplayVersion()))
                .Styled(TextStyles.Small.Outlined()).Colored(Palette.Muted).Pinned(0.5f, 1, 0, 40));
    }

    private static Node Background()
    {
        var background = Group().Filling().Clipped();
        for (var tile = 0; tile < 15; tile++)
            background.Add(new Image("ground_meadow") { IsStretched = true }.At(tile % 3 * 512 - 40, tile / 3 * 512 - 120, 513, 513));
        background.Add(Icon("decal_clearing", 900).CenterAt(540, 1130));
        foreach (var (sprite, x, y, size) in Props)
            background.Add(Icon(sprite, size).At(x - size / 2, y - size * 0.92f));
        // Hides its soft edge.
        background.Add(new Image("title_dusk") { IsStretched = true }.Filling(-16),
            Foe("Monster_Skeleton", 230, 900, true), Foe("Monster_Footman", 850, 880, false),
            Foe("Monster_Archer", 930, 1110, false), Foe("Monster_Spector", 160, 1130, true),
            new FigureImage("Tuskel").At(540 - 250, 1240 - 500, 500, 500));
        return background;
    }

    private static FigureImage Foe(string monster, float x, float y, bool isMirrored) =>
        new FigureImage(monster) { IsMirrored = isMirrored }.At(x - 110, y - 220, 220, 220);

    /// <summary>Bold title letters below tusks and a diamond.</summary>
    private static Node Logo() => Group(
        Icon("ultimate", 250).CenterAt(480, 8),
        Letters(Palette.Value, 0.16f), Letters(Palette.Rust, 0.16f).At(0, 12), Letters(Palette.Value, 0)).Sized(960, 220).Pinned(0.5f, 0, 0, 160);

    private static Label Letters(SkiaSharp.SKColor color, float outline) =>
        Label(static () => "Quorvane").Styled(TextStyles.Display with { Size = 172, Outline = outline }).Colored(color).Sized(960, 220);

    private Node ProgressSection() => Column(
        Label("txtProgress", () => _landing.Status).Outlined(),
        Bar(() => _shownProgress, Palette.Progress).Named("loadProgress").Sized(760, 48)
            .With(Label("txtLoadProgress", () => (int)MathF.Round(_shownProgress * 100), Percent).Sized(28).Outlined().Filling()))
        .Spaced(16).Pinned(0.5f, 1, 0, 250).ShownWhile(() => _landing.Buttons == LandingButtons.None && _landing.Progress > 0)
        .WhenShown(_ => _shownProgress = 0)
        .EachFrame((_, seconds) => _shownProgress += (_landing.Progress - _shownProgress) * Math.Min(1, BarSpeed * seconds));

    /// <summary>The larger button returns to an account. If no guest is known, the other one creates a new account.</summary>
    private Node SignIn(bool isGuestKnown)
    {
        var email = Button("btnEmail", () => _landing.Choose(LoginType.Email), static () => Lang.K.main_login_email).Guarded();
        var guest = Button("btnGuest", () => _landing.Choose(LoginType.Guest), static () => Lang.K.main_login_guest).Guarded();
        var (returnButton, otherButton) = isGuestKnown ? (guest, email) : (email, guest);
        return Column(otherButton.Sized(460, 108), returnButton.Primary().Sized(460, 132)).Spaced(24).Pinned(0.5f, 1, 0, 250)
            .ShownWhile(() => _landing.Buttons == LandingButtons.SignIn && GuestLoginManager.Instance.HasKnownGuest == isGuestKnown);
    }
}
