namespace Quorvane.BattleUi;

/// <summary>The screen of an arena match: both heroes with their hit points, rounds and skills, and what is announced between the rounds.</summary>
public sealed partial class PanelBattlePvp(PvpBattleManager match, BattleView view, SettingManager settings) : BattleUIBase(match, view, settings)
{
    private const float SideWidth = 440;
    private const float PortraitSize = 116;
    private const float BarWidth = SideWidth - PortraitSize - 12;

    private const float ControlsTop = 1640;

    private readonly UltimateButton _ultimate = new(match);
    private readonly SkillSlots _skillSlots = SkillSlots.Of(match);

    public override void FlashUltimateGauge() => _ultimate.Flash();

    /// <summary>An arena match can't be paused, so this only asks whether to leave.</summary>
    public override void PauseGame()
    {
        if (!match.IsBattleEnd)
            UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(match.GetStageTitle(), Lang.K.main_pvp_nopause,
                okLabel: Lang.K.main_continue, cancel: match.Leave, cancelLabel: Lang.K.main_giveup, canDismiss: true));
    }

    public override void ShowResult(BattleResult result) => UIManager.Instance.Pop(new PopupPvpResult(match, result));

    protected override Node Build() => Group(FieldLayer(), Top(), Speech, Controls(), Cover(), Introduction(), Announcement()).Filling();

    private Node Top() => Group(
        new Image("dusk") { IsStretched = true }.Sized(1080, 330),
        HeroOf("My", () => match.Player, match.OwnRank, () => match.PlayerWinCount, Palette.Hp, isLeft: true).At(24, 28),
        HeroOf("Enemy", () => match.EnemyPlayer, match.OpponentRank, () => match.EnemyWinCount, Palette.EnemyHp[0], isLeft: false).At(1056 - SideWidth, 28),
        SkillSlots.OfOpponent(() => match.EnemyPlayer, SideWidth).At(1056 - SideWidth, 164, SideWidth, 104),
        Label("txtBattleRemainTime", () => (int)MathF.Ceiling(Math.Max(0, match.BattleRemainTime)), static seconds => $"{seconds}").Styled(TextStyles.Title)
            .Bound(() => match.BattleRemainTime < 10, static (label, isShort) => label.Color = isShort ? Palette.Bad : Palette.Cream).At(470, 24, 140, 76),
        Button("btnPause", PauseGame, Icon("ui_pause", 44)).Neutral().At(498, 104, 84, 84));

    /// <summary>One side of the top: face, name, hit points, and a diamond for each round won.</summary>
    private static Node HeroOf(string side, Func<Player?> hero, RankData rank, Func<int> wins, SkiaSharp.SKColor color, bool isLeft)
    {
        var textX = isLeft ? PortraitSize + 12 : 0;
        var name = Label($"txt{side}Name", () => rank.name ?? "").Sized(28).Outlined();
        return Group(
            PortraitWidgets.Portrait(() => rank, PortraitSize).At(isLeft ? 0 : SideWidth - PortraitSize, 0),
            (isLeft ? name.Left() : name.Right()).At(textX, 0, BarWidth, 40),
            Bar(() => hero()?.Stats.HealthShare ?? 0, color)
                .With(Label($"txt{side}Hp", () => (int)MathF.Ceiling(100 * (hero()?.Stats.HealthShare ?? 0)), Percent).Sized(26).Outlined().Filling())
                .At(textX, 42, BarWidth, 42),
            Row(Diamond(0), Diamond(1)).Spaced(4).Along(isLeft ? Align.Start : Align.End).At(textX, 84, BarWidth, 44)).Sized(SideWidth, 130);

        Image Diamond(int round) => Icon("diamond", 44).Tinted(() => wins() > round ? Palette.Value : Palette.Panel);
    }

    private Node Controls() => Controls(ControlsTop, _skillSlots,
        Bar(() => match.Player?.Stats.HealthShare ?? 0, Palette.Hp).With(HealthLabel()).At(24, 36, 700, 60),
        _skillSlots.At(24, 120), _ultimate.Pinned(1, 1, 38, 30));
}
