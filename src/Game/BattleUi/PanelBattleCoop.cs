namespace Quorvane.BattleUi;

/// <summary>The screen of a co-op battle: the wave, how many monsters are about, both heroes, and what the next skill costs.</summary>
public sealed class PanelBattleCoop(CoopBattleManager battle, BattleView view, SettingManager settings) : BattleUIBase(battle, view, settings)
{
    private const float UrgentTime = 10;

    private readonly UltimateButton _ultimate = new(battle);
    private readonly CoinMarket _market = new(battle);

    public override void FlashUltimateGauge() => _ultimate.Flash();

    protected override Node Build() => Group(FieldLayer(), BossNotice(), Top(), Speech, OverCapWarning(), _market, Controls()).Filling();

    private Node Top() => Group(
        new Image("dusk") { IsStretched = true }.Sized(1080, 330),
        PauseButton(), SpeedButton(),
        Label("txtWave", () => battle.BattleWaveLevel, _ => battle.GetWaveText()).Styled(TextStyles.Name).Outlined().At(140, 18, 800, 64),
        Bar(TimeShare, Palette.Progress)
            .Bound(() => battle.IsBossWave, static (bar, isBoss) => bar.Color = isBoss ? Palette.EnemyHp[0] : Palette.Progress)
            .With(Label("txtBattleRemainTime", () => (int)MathF.Ceiling(Math.Max(0, battle.BattleRemainTime)), static seconds => Lang.K.main_second(seconds))
                .Outlined().RedWhile(() => battle.IsBossWave && battle.BattleRemainTime <= UrgentTime).Filling())
            .At(240, 88, 600, 48),
        Row(Icon("skull", 48),
            Label("txtMonsterCount", battle.GetAliveEnemyCount, static count => $"{count}/{CoopBattleManager.CapCount}")
                .Styled(TextStyles.Button).Outlined().RedWhile(() => battle.IsOverCap))
            .Spaced(10).Along(Align.Middle).At(340, 144, 400, 60));

    /// <summary>Drains in normal waves, fills in boss waves.</summary>
    private float TimeShare()
    {
        var remainingShare = battle.BattleRemainTime / battle.BattleTime;
        return battle.IsBossWave ? 1 - remainingShare : remainingShare;
    }

    private Label OverCapWarning() => Label("txtTooMany", () => (int)MathF.Ceiling(battle.CapRemainTime), static seconds => Lang.K.main_coop_toomany(seconds))
        .Styled(TextStyles.Display).Colored(Palette.Bad).At(0, 330, 1080, 120).ShownWhile(() => battle.IsOverCap);

    private Node Controls() => Group(
        ControlBoard(),
        Health("txtHP", battle.MyPlayer.Player).At(24, 24, 350, 76), Health("txtPartnerHP", battle.OtherPlayer.Player).At(388, 24, 350, 76),
        Button("btnCreate", BuySkill,
            Label(static () => Lang.K.main_coop_newskill).Styled(TextStyles.Button),
            Row(Icon("drop_exp", 44), Label("txtPrice", () => (battle.MyPlayer.Player.GetCurrentExp(), battle.MyPlayer.GetCreatePrice()),
                static exp => $"{exp.Item1.GetUnitString(0)}/{exp.Item2}")
                .Styled(TextStyles.Button).RedWhile(() => !battle.MyPlayer.CanCreate)).Spaced(8)).PrimaryWhile(() => battle.MyPlayer.CanCreate).Guarded()
                    .Badged(() => battle.MyPlayer.CanCreate).At(24, 120, 500, 130),
        CurrencyPill("luckyCoin", "atlas_main_icon_luckycoin", () => $"{Hero?.GetLuckyCoin(false) ?? 0}", _market.Toggle).Guarded().At(548, 156, 190, 56),
        _ultimate.At(762, -14)).At(0, 1640, 1080, 280);

    private static Node Health(string name, Player hero) => Group(
        Bar(() => hero.Stats.HealthShare, Palette.Hp)
            .With(Label(name, () => (int)MathF.Ceiling(100 * hero.Stats.HealthShare), Percent).Outlined().Filling()).At(62, 12, 288, 52),
        new FigureImage().Sized(76, 76).Bound(() => hero.Animator.FigureName, static (figure, figureName) => figure.FigureName = figureName));

    private void BuySkill()
    {
        if (battle.IsBattleStop())
            return;
        if (battle.MyPlayer.PayForSkill())
            battle.Choices.Add(new SkillCardChoice(SelectType.Levelup) { IgnoresLevel = true });
        else
            UIManager.Instance.PopToastMessage(Lang.K.main_not_enough_of(Lang.K.main_exp));
    }
}
