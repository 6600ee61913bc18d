namespace Quorvane.Progression;

/// <summary>One rune: what it gives, and what can be done with it if it is the player's own.</summary>
public sealed class PopupRuneInfo(RuneManager runes, SkillManager skills, SaveManager saves) : Popup, IItemPopup<RuneItem>
{
    private const string MasterPieceKey = "RuneUseMasterPiece";
    private const float ContentWidth = 840;

    private static readonly string SkillFormat = "{0}".Colored(Palette.Value) + " - {1}";

    private RuneItem _rune = null!;
    private bool _isInfoOnly;
    private Action<RuneItem>? _onEquipRequest;

    public void SetData(RuneItem rune, Action<RuneItem>? onEquipRequest = null) => (_rune, _isInfoOnly, _onEquipRequest) = (rune, false, onEquipRequest);

    public void SetDataReadOnly(RuneItem rune) => (_rune, _isInfoOnly) = (rune, true);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_rune_info_title,
        Label("txtName", () => (_rune, _rune.Level), _ => RuneWidgets.ColoredName(_rune)).Styled(TextStyles.Name),
        Summary(),
        Stats("ownedStat", static () => Lang.K.main_popup_rune_info_txt_owned_stat, () => _rune.OwnedStats),
        Stats("equipStat", static () => Lang.K.main_popup_rune_info_txt_equip_stat, () => _rune.EquipStats),
        UniqueSkill(),
        MasterPieces(),
        Actions(),
        Label("txtNotOwned", static () => Lang.K.main_rune_not_owned_notice).Colored(Palette.Muted).ShownWhile(() => !_isInfoOnly && !_rune.IsOwned),
        CloseButton(Close));

    private static bool UsesMasterPieces => Preferences.IsOn(MasterPieceKey, fallback: true);

    private bool CanChange => !_isInfoOnly && _rune.IsOwned;

    private bool CanUpgrade => CanChange && !_rune.IsMaxLevel;

    private Flow Summary() => Row(
        Group(
            Icon("rays", 250).Centered().Rotating().Faded(0.3f),
            TierCell(170, () => _rune.Tier, () => _rune.GetImage()?.Name).Centered())
            .Sized(230, 220),
        Column(
            Label("txtLevel", () => (_rune, _rune.Level), _ => $"{Lang.K.main_level(_rune.Level)} / {_rune.MaxLevel}").Left(),
            Label("txtType", () => _rune.RuneType, static type => RuneWidgets.TypeName(type)).Colored(Palette.Muted).Left(),
            RuneWidgets.Copies(() => _rune).Sized(440, 44).ShownWhile(() => CanChange))
            .Spaced(12).Across(Align.Start).Sharing())
        .Spaced(24).Padded(24, 8).OnWell().Wide(ContentWidth);

    private Flow UniqueSkill() => Column(
        Label(static () => Lang.K.main_popup_rune_info_txt_equip_skill).Sized(26).Colored(Palette.Muted).Left(),
        Paragraph("txtUniqueSkill", () => SkillText(_rune.UniqueSkill)).Left())
        .Spaced(6).Across(Align.Stretch).Padded(24, 14).OnCard().Wide(ContentWidth).ShownWhile(() => _rune.UniqueSkill is not SkillName.None);

    /// <summary>They replace missing copies.</summary>
    private Flow MasterPieces() => Row(
        Toggle("toggleUseMasterPiece", static () => UsesMasterPieces, static isOn => Preferences.SaveSwitch(MasterPieceKey, isOn),
            static () => Lang.K.main_popup_rune_info_txt_use_masterpiece).Sharing(),
        Cost("pieceViewer", () => RuneBalance.GetMasterPiece(_rune.Tier), () => BigInteger.Max(0, RuneManager.GetLevelUpCost(_rune) - _rune.Amount))
            .ShownWhile(static () => UsesMasterPieces))
        .Spaced(16).Wide(800).ShownWhile(() => CanUpgrade);

    private Flow Actions() => Row(
        Button("btnEquip", Equip, static () => Lang.K.main_popup_equip_info_btn_equip).Sharing()
            .ShownWhile(() => !_rune.IsEquipped),
        Button("btnUnequip", Unequip, static () => Lang.K.main_popup_equip_info_btn_unequip).Neutral().Sharing()
            .ShownWhile(() => _rune.IsEquipped),
        Button("btnUpgrade", LevelUp, static () => Lang.K.main_popup_equip_info_btn_upgrade).Sharing()
            .ShownWhile(() => !_rune.IsMaxLevel).PrimaryWhile(() => runes.CheckAvailableLevelUp(_rune, UsesMasterPieces, showNotice: false), ButtonKind.NotYet),
        Button("btnDissolve", Dissolve, static () => Lang.K.main_popup_rune_info_btn_dissolve).Danger().Sharing()
            .ShownWhile(() => _rune.IsMaxLevel).NotYetUnless(() => RuneManager.CanDissolve(_rune, 1), static () => Lang.K.main_rune_dissolve_empty))
        .Spaced(20).Wide(ContentWidth).ShownWhile(() => CanChange);

    private string SkillText(SkillName name) => skills.GetSkillRef(name) is { } skill
        ? string.Format(SkillFormat, skill.GetSkillName(), skill.GetSkillDescription(1))
        : RuneItem.GetSkillDisplayName(name);

    private Flow Stats(string name, Func<string> title, Func<RuneStat[]> stats) => Column(
        Label(title).Sized(26).Colored(Palette.Muted).Left(),
        Column().Spaced(4).Across(Align.Stretch).Each(() => Array.ConvertAll(stats(), stat => (stat, _rune.Level, CanUpgrade)),
            line => Label(name, line, static state => RuneItem.FormatStat(state.stat, state.Level)
                + (state.CanUpgrade ? " > " + RuneItem.FormatValue(state.stat, state.Level + 1).Colored(Palette.Good) : "")).Left()))
        .Spaced(6).Across(Align.Stretch).Padded(24, 14).OnCard().Wide(ContentWidth).ShownWhile(() => stats().Length > 0);

    private void LevelUp()
    {
        if (runes.CheckAvailableLevelUp(_rune, UsesMasterPieces, showNotice: true) && runes.LevelUp(_rune, UsesMasterPieces))
            saves.LateSaveData();
    }

    private void Dissolve()
    {
        if (runes.Dissolve(_rune, 1))
            UIManager.Instance.PopGetReward([new CurrencyItem(CurrencyType.RuneEssence, RuneBalance.GetDissolveEssence(_rune.Tier))]);
    }

    private void Equip()
    {
        Close();
        _onEquipRequest?.Invoke(_rune);
    }

    private void Unequip()
    {
        runes.Unequip(_rune.Slot);
        saves.LateSaveData();
        Close();
    }
}
