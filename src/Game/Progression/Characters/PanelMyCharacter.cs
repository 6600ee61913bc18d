namespace Quorvane.Progression;

/// <summary>All heroes: what each one gives, and who fights.</summary>
public sealed class PanelMyCharacter(ItemManager items, CharacterManager heroes, SkillManager skills) : Popup
{
    private static readonly (StatType Type, Func<CharacterDataTable, int> Value)[] BaseStats =
    [
        (StatType.Attack, static row => row.Attack),
        (StatType.Hp, static row => row.Hp),
        (StatType.Defence, static row => row.Defence),
        (StatType.Penetration, static row => row.Penetration),
        (StatType.Weapon_AttackSpeed, static row => row.AttackSpeed),
        (StatType.SkillRange, static row => row.AttackRange),
    ];

    private CharacterDataContainer _hero = null!;

    private CharacterDataTable HeroData => _hero.Data;

    protected override void OnOpening() => _hero = heroes.GetCurrentSelectedCharacter()!;

    protected override Node Build() => Frame(static () => Lang.K.main_panel_character_btn_character,
        Portrait(),
        Label(static () => Lang.K.main_mycharacter_txt_default_stat).Colored(Palette.Muted),
        Tiles(BaseStats.Length / 2).Spaced(12, 10).With([.. BaseStats.Select(BaseStat)]).Wide(InnerWidth),
        Label(static () => Lang.K.main_mycharacter_txt_owned_stat).Colored(Palette.Muted),
        Column().Spaced(8).Across(Align.Stretch).Wide(InnerWidth).Each(() => HeroData.OwnedStats, OwnedStat),
        Row().Spaced(24).With([.. heroes.Characters.Values.Select(HeroCell)]),
        Actions(),
        CloseButton(Close));

    private Flow Portrait() => Row(
        Group(
            Icon("rays", 420).Centered().Rotating().Faded(0.3f),
            new FigureImage().Filling(10, 16, 10, 12).Bound(() => _hero, static (figure, hero) => figure.FigureName = hero.Key.ToString()))
            .Sized(330, 330).Clipped().OnWell(),
        Column(
            Label("txtName", () => _hero.GetCharacterName()).Styled(TextStyles.Name).Colored(Palette.Heading),
            Stars(() => HeroData.OwnedStats.Count(stat => _hero.IsUnlock && stat.Level <= _hero.Level), 44).Along(Align.Middle),
            Row(
                Label("txtLevel", () => _hero.Level, static level => Lang.K.main_level(level)),
                Gauge("gaugeExp", () => items.Get(heroes.GetLevelUpPrice(_hero).Currency), () => heroes.GetLevelUpPrice(_hero).Price, Palette.Experience)
                    .High(40).Sharing().ShownWhile(() => !_hero.IsMaxLevel))
                .Spaced(16).ShownWhile(() => _hero.IsUnlock),
            UltimateSkill())
            .Spaced(12).Across(Align.Stretch).Sharing())
        .Spaced(24).Wide(InnerWidth);

    private Flow Actions() => Row(
        Button("btnUse", () => heroes.SetSelectedCharacter(_hero.Key), static () => Lang.K.main_mycharacter_btn_use_character)
            .Primary().Guarded().Sized(360, 124).ShownWhile(() => _hero is { IsUnlock: true, IsEquipped: false }),
        Label("btnInUseGroup", static () => Lang.K.main_mycharacter_btn_in_use_character).Styled(TextStyles.Button).Colored(Palette.Good).Sized(360, 124)
            .ShownWhile(() => _hero.IsEquipped),
        PriceButton("btnRecruit", () => heroes.Recruit(_hero), static () => Lang.K.main_mycharacter_btn_recruit, () => heroes.GetRecruitPrice(_hero))
            .PrimaryWhile(() => new Purse(heroes.GetRecruitPrice(_hero).Currency).CanPay(heroes.GetRecruitPrice(_hero).Price), ButtonKind.NotYet)
            .Guarded().ShownWhile(() => !_hero.IsUnlock),
        PriceButton("btnLevelUp", () => heroes.CharacterLevelUp(_hero.Key),
            static () => Lang.K.main_popup_equip_info_btn_upgrade, () => heroes.GetLevelUpPrice(_hero),
            Label("txtNextGift", () => (_hero, _hero.Level), static state => GetNextStatText(state._hero)).Sized(24).Outlined()).Wide(440)
            .ShownWhile(() => _hero is { IsUnlock: true, IsMaxLevel: false }),
        Label("btnMaxLevel", static () => Lang.K.main_maxlevel).Styled(TextStyles.Button).Colored(Palette.Good).Sized(360, 124)
            .ShownWhile(() => _hero is { IsUnlock: true, IsMaxLevel: true }))
        .Spaced(24);

    private static UIButton PriceButton(
        string name, Action press, Func<string> text, Func<(CurrencyType Currency, BigInteger Amount)> price, Label? detail = null) =>
        Button(name, press, Column(
            Row(Label(text).Styled(TextStyles.Button), Price("txtPrice", () => price().Currency, () => price().Amount, 32)).Spaced(16),
            detail).Spaced(0))
            .Sized(360, 124);

    /// <summary>Only some levels give a bonus.</summary>
    private static string GetNextStatText(CharacterDataContainer hero) => hero.NextOwnedStat is { } stat
        ? Lang.K.main_mycharacter_next_gift($"{stat.StatType.GetStatName()} +{StatCategory.FormatValue(stat.StatType, stat.Value)}", stat.Level - hero.Level)
        : "";

    private Flow UltimateSkill() => Column(
        Row(
            Icon(() => skills.GetSkill(HeroData.UltimateSkill)?.GetSkillImage()?.Name, 76),
            Column(
                Label(static () => Lang.K.main_mycharacter_txt_ultimate_skill).Styled(TextStyles.Small).Left().Colored(Palette.Muted),
                Label("txtUltimateSkill", () => HeroData.UltimateSkill.GetSkillName()).Left().Colored(Palette.Value))
                .Spaced(0).Across(Align.Stretch).Sharing()).Spaced(14),
        Paragraph("txtUltimateSkillDesc", () => skills.GetSkill(HeroData.UltimateSkill)?.GetSkillDescription(1) ?? "").Sized(25))
        .Spaced(6).Across(Align.Stretch).Padded(20, 14).OnCard();

    private Flow BaseStat((StatType Type, Func<CharacterDataTable, int> Value) stat) => Row(
        Icon(stat.Type.GetStatImageName()?.Name, 40),
        Label("txtStatName", () => stat.Type.GetStatName()).Sized(24).Left().Colored(Palette.Muted).Sharing(),
        Label("txtStat", () => stat.Value(HeroData), static value => $"{value}").Sized(28)).Spaced(8).Padded(10, 4).OnWell().Sized(266, 60);

    private Flow OwnedStat(Func<CharacterOwnedStat> stat)
    {
        return Row(
            Icon(() => stat().StatType.GetStatImageName()?.Name, 44),
            Label("txtStatName", () => stat().StatType.GetStatName()).Left().Colored(() => IsActive() ? Palette.Cream : Palette.Muted).Sharing(),
            Label("txtStat", () => "+" + StatCategory.FormatValue(stat().StatType, stat().Value)).Colored(() => IsActive() ? Palette.Value : Palette.Muted),
            Row(
                Icon("ui_lock", 28).ShownWhile(() => !IsActive()),
                Label("txtStatLevel", () => Lang.K.main_level(stat().Level)).Sized(26).Colored(Palette.Muted)).Spaced(6).Along(Align.End).Wide(140))
            .Spaced(16).Padded(20, 6).OnWell();

        bool IsActive() => _hero.IsUnlock && _hero.Level >= stat().Level;
    }

    private UIButton HeroCell(CharacterDataContainer hero) => Touchable("btnSelect", () => _hero = hero, Group(
        FrameArt("card"),
        new Box(default, 24) { Border = 7, BorderColor = Palette.Value }.Filling().ShownWhile(() => hero == _hero),
        Group(Icon(() => hero.Key.ToString(), 170).Centered(0, 10)).Filling(8).Clipped()
            .Bound(() => hero.IsUnlock, static (face, isOwned) => face.Opacity = isOwned ? 1 : 0.4f),
        Icon("ui_check", 48).Pinned(0, 0, 8, 8).ShownWhile(() => hero.IsEquipped),
        Icon("ui_lock", 48).Pinned(1, 0, 8, 8).ShownWhile(() => !hero.IsUnlock)).Filling()).Sized(170, 170);
}
