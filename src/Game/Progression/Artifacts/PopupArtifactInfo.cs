namespace Quorvane.Progression;

/// <summary>One artifact: what it gives, and what its next grade costs.</summary>
public sealed class PopupArtifactInfo(ArtifactManager artifacts, SaveManager saves) : Popup, IItemPopup<ArtifactItem>
{
    private const float ContentWidth = 840;

    private ArtifactItem _artifact = null!;
    private bool _isReadOnly;

    private int Grade => ArtifactManager.GetGrade(_artifact);

    private bool IsMax => ArtifactManager.IsMaxLevel(_artifact);

    private ArtifactCollectionMetaData? Collection => artifacts.GetCollection(_artifact);

    public void SetData(ArtifactItem artifact) => (_artifact, _isReadOnly) = (artifact, false);

    /// <summary>Shows the player's own progress with it, if it is a known artifact.</summary>
    public void SetDataReadOnly(ArtifactItem artifact) => (_artifact, _isReadOnly) = (artifacts.GetArtifact(artifact.SubType) ?? artifact, true);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_artifactinfo_title,
        Label("txtArtifactName", () => artifacts.GetArtifact(_artifact.SubType) ?? _artifact, static artifact => artifact.GetName())
            .Styled(TextStyles.Name).Colored(() => Palette.TextOf(_artifact.Tier)),
        Portrait(),
        Paragraph("txtDesc", () => _artifact.GetDescription()).Mid().Colored(Palette.Muted).Wide(800),
        Column(
            StatRow("txtCurrentStat", static () => Lang.K.main_popup_artifactinfo_basestat, () => _artifact.MainStat, MainValue),
            StatRow("txtPassive", static () => Lang.K.main_popup_artifactinfo_passivestat, () => _artifact.PassiveStat, PassiveValue))
            .Spaced(10).Across(Align.Stretch).Wide(ContentWidth),
        CollectionLink(),
        Ingredients(),
        Button("btnUpgrade", LevelUp, () => _artifact.IsActive ? Lang.K.main_popup_equip_info_btn_upgrade : Lang.K.main_get)
            .PrimaryWhile(CanPay, ButtonKind.NotYet).Wide(440)
            .ShownWhile(() => CanUpgrade).EnabledWhile(() => _artifact.IsActive || CanPay()),
        CloseButton(Close).PrimaryWhile(() => !CanUpgrade || !CanPay()));

    private bool CanUpgrade => !_isReadOnly && !IsMax;

    private bool CanPay() => artifacts.CheckAvailableLevelUp(_artifact, showNotice: false);

    private (int Stones, int Fragments) Price => ArtifactManager.GetPrice(_artifact);

    private Node Portrait() => Group(
        Icon("rays", 340).Centered().Rotating().Faded(0.3f),
        TierCell(210, () => _artifact.Tier, () => _artifact.GetImage()?.Name).Centered(0, -14)
            .Bound(() => _artifact.IsActive, static (cell, isOwned) => cell.Opacity = isOwned ? 1 : 0.5f),
        Stars(() => Grade, 44).Pinned(0.5f, 1, 0, 8).ShownWhile(() => _artifact.IsActive),
        Label("txtUnowned", static () => Lang.K.main_not_obtained).Outlined().Pinned(0.5f, 1, 0, 8).ShownWhile(() => !_artifact.IsActive))
        .Sized(ContentWidth, 310).Clipped().OnWell();

    /// <summary>Its set, and how much of it the player owns.</summary>
    private UIButton CollectionLink() => Touchable("btnSetInfo", () => UIManager.Instance.Pop<PopupArtifactSet>(popup => popup.SetData(Collection!)),
        Row(
            Label(static () => Lang.K.main_popup_artifactinfo_txt_set).Colored(Palette.Muted),
            Label("txtSet", () => Collection, static set => set?.GetName() ?? "").Colored(Palette.Value).Left().Sharing(),
            Label("txtSetCollectCount",
                () => Collection is { } set ? (Owned: set.Artifacts.Count(artifact => artifact.IsActive), Total: set.Artifacts.Count) : default,
                static counts => $"{counts.Owned}/{counts.Total}"),
            Icon("ui_arrow", 36))
            .Spaced(14).Padded(24, 14).Filling())
        .OnCard().Sized(ContentWidth, 84).ShownWhile(() => Collection is not null);

    private Flow Ingredients() => Column(
        Label(static () => Lang.K.main_popup_artifactinfo_txt_upgrade_ingredient).Sized(26).Colored(Palette.Muted),
        Row(
            Cost("txtCurrencyAmount", static () => CurrencyType.ArtifactUpgradeStone, () => Price.Stones).ShownWhile(() => Price.Stones > 0),
            Row(
                Icon("ui_puzzle", 44),
                Label("txtCurrencyFragAmount", () => (_artifact.Amount, Price.Fragments), static counts => $"{counts.Amount}/{counts.Fragments}")
                    .RedWhile(() => _artifact.Amount < Price.Fragments))
                .Spaced(8).ShownWhile(() => Price.Fragments > 0))
            .Spaced(40))
        .Spaced(8).ShownWhile(() => CanUpgrade);

    private Flow StatRow(string name, Func<string> title, Func<ArtifactStatMetaData> stat, Func<int, BigNumber> valueAt) => Row(
        Column(
            Label(title).Sized(24).Colored(Palette.Muted).Left(),
            Label("txtStatName", () => stat().StatType.GetStatName()).Left())
            .Spaced(0).Across(Align.Stretch).Sharing(),
        Label(name, () => (_artifact, Grade, _artifact.IsActive), state => Text(stat().StatType, state.IsActive ? valueAt(state.Grade) : 0)),
        Icon("ui_arrow", 34).ShownWhile(() => !IsMax),
        Label("txtNextStat", () => (_artifact, Grade, _artifact.IsActive),
            state => Text(stat().StatType, valueAt(state.IsActive ? state.Grade + 1 : state.Grade)))
            .Colored(Palette.Good).ShownWhile(() => !IsMax)).Spaced(14).Padded(24, 10).OnCard();

    private static string Text(StatType stat, BigNumber value) => "+" + StatCategory.FormatValue(stat, value);

    private BigNumber MainValue(int grade) => _artifact.MainStat.GetStat(grade);

    private BigNumber PassiveValue(int grade) => _artifact.PassiveStat.GetStat(grade);

    private void LevelUp()
    {
        if (artifacts.LevelUp(_artifact))
            saves.LateSaveData();
    }
}
