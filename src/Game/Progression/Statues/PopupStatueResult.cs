namespace Quorvane.Progression;

/// <summary>Reveals a creation on three reels, whose frames climb to the tier that was drawn.</summary>
public sealed class PopupStatueResult : Popup
{
    private const string SkipToggleKey = "StatueResultSkip";
    private const float CountInterval = 0.2f;

    private readonly Reel[] _reels = [new(), new(), new()];
    private StatueCreation _creation = null!;
    private PanelUpgradeStatue _statuePanel = null!;

    /// <summary>The statues are granted already; this only shows them.</summary>
    protected override bool ClosesOutside => false;

    protected internal override bool HidesGains => true;

    public void SetData(StatueCreation creation, PanelUpgradeStatue statuePanel) => (_creation, _statuePanel) = (creation, statuePanel);

    /// <summary>Also shown where creations start: here the popup closes before anyone could untick it.</summary>
    internal static Toggle SkipToggle() =>
        Toggle("toggleSkip", static () => IsSkipping, static skips => Preferences.SaveSwitch(SkipToggleKey, skips), static () => Lang.K.main_skip_animation);

    protected override Node Build() => Frame(static () => Lang.K.main_panel_character_statue_title,
        Row([.. _reels]).Spaced(24),
        SkipToggle(),
        Button("btnSkip", ShowRewards, static () => Lang.K.main_skip).Neutral().As(KeyRole.Back).Wide(360))
        .WhenShown(frame => frame.Start(ShowResult()));

    private static bool IsSkipping => Preferences.IsOn(SkipToggleKey);

    private IEnumerator<Wait> ShowResult()
    {
        // Skipping closes this popup, which must have opened first.
        yield return Wait.Frame;
        if (IsSkipping)
        {
            ShowRewards();
            yield break;
        }
        SFXManager.Instance.PlaySound(SFXType.OpenGetReward);
        for (var i = 0; i < _reels.Length; i++)
            _reels[i].Spin(_creation, i);
        for (var tier = Tier.C; tier <= _creation.Tier; tier++)
        {
            yield return Wait.RealSeconds(1);
            SFXManager.Instance.PlaySound(SFXType.UI_Success);
            foreach (var reel in _reels)
                reel.ShowTier(tier);
        }
        yield return Wait.RealSeconds(0.5f);
        foreach (var reel in _reels)
            reel.Stop();
        yield return Wait.Until(() => _reels.All(static reel => !reel.IsRunning));
        for (var i = 0; i < _reels.Length; i++)
        {
            _reels[i].ShowCopies(_creation.CopiesOf(i));
            yield return Wait.RealSeconds(CountInterval);
        }
        yield return Wait.RealSeconds(3 * CountInterval);
        ShowRewards();
    }

    /// <summary>First the copies, then the statues that they have raised.</summary>
    private void ShowRewards()
    {
        CloseQuietly();
        foreach (var statue in _creation.Reels)
            _statuePanel.GetCard(statue).PlayGetAnimation();
        UIManager.Instance.PopGetReward(
            [.. _creation.Reels.CountBy(static statue => statue).Select(static group => group.Key.ForDisplay(StatueManager.GetStatuePairAmount(group.Value)))]);
        if (_creation.LevelUps.Count > 0)
            _statuePanel.Start(ShowLevelUps(_creation));
    }

    private static IEnumerator<Wait> ShowLevelUps(StatueCreation creation)
    {
        yield return Wait.Until(static () => !UIManager.Instance.IsPopupOpen(PopupType.Popup_GetReward));
        UIManager.Instance.Pop<PopupStatueInfo>(popup => popup.SetData(creation.LevelUps, creation.PowerBefore));
    }

    /// <summary>One reel in a frame of its tier's color.</summary>
    private sealed class Reel : Node
    {
        private readonly SlotMachineSlot _slot = new() { SlotHeight = 220, IconSize = 200, InterpolationTime = 0.25f };
        private readonly Node _shine = Icon("rays", 420).Centered().Faded(0);
        private Tier _tier;
        private int _copies;

        public Reel() => this.Sized(256, 340).With(
            new Image("choice_card").Filling().Tinted(() => Palette.Of(StatueDisplay.GetDisplayTier(_tier))),
            Group(_shine, _slot.Filling()).Filling(16).Clipped(),
            Label("txtAmount", () => _copies, static copies => copies > 0 ? $"x{copies}" : "").Styled(TextStyles.Name).Pinned(1, 1, 24, 16));

        public bool IsRunning => _slot.IsRunning;

        public void Spin(StatueCreation creation, int index)
        {
            (_tier, _copies, _shine.Opacity, Scale) = (Tier.D, 0, 0, Vector2.One);
            _slot.Initialize([.. creation.Pool.Select(SpriteOf)], SpriteOf(creation.Reels[index]), SlotStopStyle.Overshoot);
            _slot.IsInfinityWait = true;
            _slot.StartSlot(index + 6, 18);
        }

        public void ShowTier(Tier tier)
        {
            _tier = tier;
            _shine.Animate(0.5f, Easing.CubicOut, progress => (_shine.Opacity, _shine.Rotation) = (1 - progress, 60 * progress));
            Animate(0.26f, Easing.BackOut, progress => Scale = new Vector2(float.Lerp(0.9f, 1, progress)));
        }

        public void Stop() => _slot.IsInfinityWait = false;

        public void ShowCopies(int copies)
        {
            _copies = copies;
            ShowTier(_tier);
        }

        private static string SpriteOf(StatueItem statue) => statue.GetImage()?.Name ?? "";
    }
}
