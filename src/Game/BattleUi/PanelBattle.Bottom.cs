namespace Quorvane.BattleUi;

// Below the field: the hero's experience, hit points, skills, coins and his ultimate skill.
public sealed partial class PanelBattle
{
    private const float GlowTime = 0.3f;
    private const float MinShownStat = 0.01f;

    private const float ControlsTop = 1536;

    private readonly UltimateButton _ultimate;
    private readonly SkillSlots _skillSlots;
    private bool _hasShownUltimate;

    /// <summary>Seconds the level still glows after gaining experience.</summary>
    private float _remainingGlowTime;

    public override void FlashUltimateGauge() => _ultimate.Flash();

    /// <summary>Lets a running glow finish: in a crowd, experience comes in all the time.</summary>
    public override void FlashExperience() => _remainingGlowTime = _remainingGlowTime > 0 ? _remainingGlowTime : GlowTime;

    private Node Controls() => Controls(ControlsTop, _skillSlots,
        Experience(), HitPoints(), FighterStats(), _skillSlots.At(24, 176), Coins(), _ultimate.Pinned(1, 1, 38, 28).ShownWhile(ShowsUltimate));

    private Node Experience() => Group(
        Bar(ExperienceShare, Palette.Experience).With(
            Label("txtExpPercent", () => (int)(ExperienceShare() * 100), Percent).Sized(26).Outlined().Right().Filling(0, 0, 26, 0)).At(60, 0, 996, 44),
        new Image("diamond").Tinted(Palette.Experience).At(8, -40, 124, 124),
        new Image("diamond").Tinted(Palette.Cream).At(8, -40, 124, 124).Named("glow")
            .Bound(() => _remainingGlowTime, static (glow, remaining) => glow.Opacity = remaining / GlowTime),
        Label("txtPlayerLevel", () => Hero?.PlayerState.Level ?? 0, static level => $"{level + 1}").Sized(42).Outlined().At(20, -18, 100, 80))
        .At(0, -20, 1080, 44);

    /// <summary>Stays full from a level-up until its cards are chosen.</summary>
    private float ExperienceShare() => Hero is { StartLevelUpAnimation: true } || Battle.Choices.Current is SkillCardChoice { Type: SelectType.Levelup } ? 1
        : Hero is { } hero ? Math.Min(1, (hero.GetCurrentExp() / Battle.GetNeedPlayerExp(hero.PlayerState.Level)).ToFloat()) : 0;

    private Bar HitPoints() => Bar(() => HealthShare(false), Palette.Hp)
        .Bound(() => HealthShare(true), static (bar, share) => (bar.BehindValue, bar.BehindColor) = (share, Palette.Shield))
        .With(HealthLabel()).At(24, 70, 700, 56);

    /// <summary>These change during a fight. Values near zero would only puzzle new players.</summary>
    private Flow FighterStats() => Row(FighterStat(StatType.Attack), FighterStat(StatType.Defence), FighterStat(StatType.Penetration)).At(32, 132, 684, 38);

    private UIButton FighterStat(StatType stat) => Touchable("btn" + stat, static () => { }, Icon(stat.GetStatImageName()?.Name, 36),
        Label("txt" + stat, () => Hero?.Stats.GetStat(stat) ?? 0, value => StatCategory.FormatValue(stat, value)).Sized(26).Left().Sharing())
        .Explaining(stat).Spaced(10).Sharing().ShownWhile(() => Hero?.Stats.GetStat(stat) >= MinShownStat);

    private float HealthShare(bool withShield)
    {
        if (Hero?.Stats is not { } stats || stats.GetStat(StatType.Hp) is var max && max <= 0)
            return 0;
        return ((stats.CurrentHp + (withShield ? stats.TotalShield : 0)) / (max + stats.TotalShield)).ToFloat();
    }

    private Flow Coins() => Row(
        CurrencyPill("luckyCoin", "atlas_main_icon_luckycoin", () => LuckyCoins.ToString(), HasMarket ? _market.Toggle : null)
            .EnabledWhile(() => HasMarket).Guarded().Sized(HasMarket ? 190 : 170, 56),
        Button("btnBuyScroll", BuySkillScroll, Column(
            Label(static () => Lang.K.main_buy_scroll).Sized(24).Outlined().High(28),
            Row(Icon("atlas_main_icon_luckycoin", 26),
                Label("txtBuyScrollPrice", () => Battle.CardAllowance.ScrollPrice, static price => $"{price}")
                    .Sized(26).Outlined().RedWhile(() => !CanBuyScroll))
                .Spaced(6).Along(Align.Middle).High(28).DarkWhile(() => !CanBuyScroll))
            // Filling, so that it doesn't fade with the button: letters this small would be unreadable.
            .Spaced(0).Across(Align.Stretch).Filling(20, 8, 20, 18)).Badged(() => CanBuyScroll).Sized(190, 82)
            .NotYetUnless(() => CanBuyScroll, static () => Lang.K.main_popup_battleskillshop_short),
        Button("btnSetPrimaryTarget", () => Battle.SetElitePrimaryTarget(!Battle.IsElitePrimaryTarget),
            Icon("ui_check", 34).Bound(() => Battle.IsElitePrimaryTarget, static (tick, isOn) => tick.Opacity = isOn ? 1 : 0.2f),
            Label(static () => Lang.K.main_battle_eliteprimarytarget).Sized(26).Outlined().Sharing()).Neutral().High(82).Sharing().ShownWhile(() => HasMarket))
        .Spaced(14).Along(Align.Start).Sized(704, 84).Pinned(0, 1, 24, 8).ShownWhile(() => HasMarket || LuckyCoins > 0);

    /// <summary>The first chapter teaches enough already.</summary>
    private bool HasMarket => !Battle.IsFirstChapter;

    private int LuckyCoins => Hero?.GetLuckyCoin(false) ?? 0;

    private bool CanBuyScroll => LuckyCoins >= Battle.CardAllowance.ScrollPrice;

    private void BuySkillScroll()
    {
        if (Battle.IsBattleEnd)
            return;
        Hero!.UseLuckyCoin(Battle.CardAllowance.ScrollPrice);
        Battle.CardAllowance.ScrollsBought++;
        Battle.Choices.Add(new SkillCardChoice(SelectType.BuyScroll) { CardCount = 1, AllowsReroll = false });
    }

    /// <summary>New players first see the ultimate button when its gauge is full.</summary>
    private bool ShowsUltimate()
    {
        _hasShownUltimate |= !Battle.IsMainBattleMode || Hero?.GetRageShare() >= 1
            || Battle.StageManager.Record is not { Chapter: 0, Wave: <= StageBattleManager.LastUltimateLesson };
        return _hasShownUltimate;
    }
}
