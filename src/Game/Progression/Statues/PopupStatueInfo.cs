namespace Quorvane.Progression;

/// <summary>Shows statues one after another: what each is worth, and what its new levels have changed.</summary>
public sealed class PopupStatueInfo : Popup
{
    private IReadOnlyList<(StatueItem Statue, int LevelBefore)> _statues = [];
    private BigNumber? _powerBefore;
    private int _currentStatueIndex;

    private StatueItem Statue => _statues[_currentStatueIndex].Statue;

    private bool IsLast => _currentStatueIndex == _statues.Count - 1;

    private int Level => Statue.Save!.Level;

    private int LevelBefore => _statues[_currentStatueIndex].LevelBefore;

    /// <param name="powerBefore">The hero's earlier power, to compare with the current one on closing.</param>
    public void SetData(IReadOnlyList<(StatueItem Statue, int LevelBefore)> statues, BigNumber? powerBefore = null) =>
        (_statues, _powerBefore, _currentStatueIndex) = (statues, powerBefore, 0);

    protected override Node Build() => Frame(() => Statue.GetName(),
        Group(
            new Image("choice_card").Tinted(() => Palette.Of(Statue.GetDisplayTier())).Filling(),
            Icon("rays", 380).Centered().Rotating().Faded(0.4f),
            Icon(() => Statue.GetImage()?.Name, 280).Centered().Named("imgStatue").Bound(() => Statue, static (image, _) => image.Reveal(0)))
            .Sized(560, 340).Clipped(),
        Paragraph("txtStatueDesc", () => Statue.SubType.GetStatueDesc()).Mid().Colored(Palette.Muted).Wide(760),
        Column(
            ChangeRow(() => Lang.K.main_level(LevelBefore), () => Lang.K.main_level(Level)),
            ChangeRow(() => StatText(LevelBefore), () => StatText(Level))).Spaced(12).Across(Align.Stretch).Wide(800),
        Bar(() => Statue.IsMaxLevel() ? 1 : (float)Statue.Save!.Exp / Statue.GetRequiredExp(), Palette.ProgressCool).With(
            Label("txtPrice", () => Statue.IsMaxLevel() ? Lang.K.main_maxlevel : $"{Statue.Save!.Exp}/{Statue.GetRequiredExp()}")
                .Styled(TextStyles.Small.Outlined()).Filling())
            .Sized(800, 48),
        Button("btnNext", ShowNext, static () => Lang.K.main_continue).Primary().Wide(360).ShownWhile(() => !IsLast),
        CloseButton(Close).PrimaryWhile(() => IsLast));

    protected override void OnClosed()
    {
        if (_powerBefore is { } before)
            UIManager.Instance.PopChangeBattlePower(before, StatCalculator.BattlePower.Value);
    }

    /// <summary>The current value, after the old one if a level changed it.</summary>
    private Flow ChangeRow(Func<string> before, Func<string> current) => Row(
        Label("txtBefore", before).Colored(Palette.Muted).Sharing().ShownWhile(() => LevelBefore < Level),
        Icon("ui_arrow", 40).ShownWhile(() => LevelBefore < Level),
        Label("txtCurrent", current).Sized(34).Sharing()
            .Bound(() => LevelBefore < Level, static (label, isRaised) => label.Color = isRaised ? Palette.Good : null))
        .Spaced(12).Padded(24, 12).OnWell();

    private string StatText(int level) => $"{Statue.Stat.GetStatName()} +{StatCategory.FormatValue(Statue.Stat, Statue.GetStatValue(level))}";

    private void ShowNext() => _currentStatueIndex++;
}
