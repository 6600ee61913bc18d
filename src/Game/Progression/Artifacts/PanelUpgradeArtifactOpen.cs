namespace Quorvane.Progression;

/// <summary>Opens boxes, many at once if possible, and hands out the gauge's bonus boxes.</summary>
public sealed class PanelUpgradeArtifactOpen : Flow
{
    private const int MaxBatchSize = 100;

    private readonly ArtifactBoxManager _boxManager;
    private readonly ItemManager _items;
    private readonly SaveManager _saves;
    private ArtifactBoxTier _selectedTier = ArtifactBoxTier.Wood;

    public PanelUpgradeArtifactOpen(ArtifactBoxManager boxes, ItemManager items, SaveManager saves) : base(isRow: false)
    {
        (_boxManager, _items, _saves) = (boxes, items, saves);
        this.Spaced(20).Across(Align.Stretch).With(
            BonusArea(),
            Chest().Sharing(),
            Row([.. Enum.GetValues<ArtifactBoxTier>().Select(ChestSelector)]).Spaced(26).Along(Align.Middle),
            Row(OpenButton()).Along(Align.Middle))
            .WhenShown(_ => SelectAvailableTier());
    }

    private long BoxCount => _boxManager.GetArtifactBoxCount(_selectedTier);

    internal static int GetOpenAmount(long boxCount) => boxCount switch
    {
        >= MaxBatchSize => MaxBatchSize,
        >= 10 => 10,
        _ => (int)boxCount,
    };

    /// <summary>Switches to a tier with boxes when the selected one has none.</summary>
    private void SelectAvailableTier()
    {
        if (BoxCount == 0)
            _selectedTier = Enum.GetValues<ArtifactBoxTier>().FirstOrDefault(tier => _boxManager.GetArtifactBoxCount(tier) > 0, _selectedTier);
    }

    private Node Chest() => Group(
        Icon("rays", 620).Centered().Rotating().Faded(0.3f),
        Icon(() => _selectedTier.GetImage()?.Name, 380).Centered(0, -30).Named("imgChest").Bound(() => _selectedTier, static (image, _) => image.Reveal(0)),
        Button("btnChestInfo", ShowChestInfo, Icon("ui_info", 44)).Neutral().Pinned(1, 0, 20, 20).Sized(92, 84),
        Label("txtChestName", () => _selectedTier, static tier => new ArtifactBoxItem(tier, 1).GetName())
            .Styled(TextStyles.Name).Colored(() => Palette.TextOf(_selectedTier.GetTier())).Pinned(0.5f, 0, 0, 26),
        Label("txtChestDesc", () => _selectedTier, static tier => new ArtifactBoxItem(tier, 1).GetDescription())
            .Mid().Colored(Palette.Muted).Pinned(0.5f, 1, 0, 24).Wide(840))
        .OnWell().Clipped();

    private UIButton OpenButton() => Button("btnOpen", Open, Column(
        Label("txtChestOpen", () => BoxCount, static boxCount => boxCount == 0
            ? Lang.K.main_panel_character_artifact_nobox : Lang.K.main_panel_upgrade_artifactopen_txt_open(GetOpenAmount(boxCount))).Styled(TextStyles.Button),
        Label("txtChestOpenPt", () => (_boxManager.GetArtifactBox(_selectedTier)?.Bonus ?? 0) * Math.Max(1, GetOpenAmount(BoxCount)),
            static points => Lang.K.main_panel_character_artifact_openpt(points))
            .Styled(TextStyles.Small.Outlined())).Spaced(0))
        .Primary().Guarded().Sized(560, 132).EnabledWhile(() => BoxCount > 0);

    private Flow BonusArea() => Row(
        Column(
            Label("txtRemainBonus", () => (_boxManager.BoxProgress, BonusTier), _ => BonusText()).Sized(28).Left(),
            Gauge("bonusGauge", () => _boxManager.BoxProgress, () => _boxManager.CurrentBonus?.Goal ?? 1).High(44)).Spaced(10).Across(Align.Stretch).Sharing(),
        ItemCell(() => _boxManager.GetArtifactBox(BonusTier), 120, amount: static () => "").Named("btnGetBonus").Claiming(() => IsBonusReady, ClaimBonus)
            .With(Icon("ui_lock", 44).Centered(36, 36).ShownWhile(() => !IsBonusReady)).Badged(() => IsBonusReady)).Spaced(24).Padded(28, 18).OnCard();

    private ArtifactBoxTier BonusTier => _boxManager.CurrentBonus?.Tier ?? ArtifactBoxTier.Unknown;

    private bool IsBonusReady => _boxManager.BoxProgress >= _boxManager.CurrentBonus?.Goal;

    private string BonusText() => IsBonusReady
        ? Lang.K.main_panel_character_artifact_bonus_get(new ArtifactBoxItem(BonusTier, 1).GetName())
        : Lang.K.main_panel_character_artifact_bonus(
            (_boxManager.CurrentBonus?.Goal ?? 0) - _boxManager.BoxProgress, new ArtifactBoxItem(BonusTier, 1).GetName());

    private UIButton ChestSelector(ArtifactBoxTier tier) => Touchable("btnChest" + tier, () => _selectedTier = tier,
        TierCell(128, () => tier.GetTier(), () => tier.GetImage()?.Name),
        CellAmount("txtAmount", () => $"x{_boxManager.GetArtifactBoxCount(tier)}"),
        new Box(default, 26) { Border = 7, BorderColor = Palette.Value }.Filling(-4).ShownWhile(() => _selectedTier == tier)).Sized(128, 128);

    private void Open()
    {
        var count = GetOpenAmount(BoxCount);
        Show(_boxManager.OpenArtifactBox(_selectedTier, count), isMerge: count == MaxBatchSize);
    }

    private void ClaimBonus() => Show(_boxManager.GetAllBonusBoxes(), isMerge: false);

    private void Show(List<ItemBase> granted, bool isMerge)
    {
        SelectAvailableTier();
        if (granted.Count == 0)
            return;
        var rewards = new List<ItemBase>();
        _items.MakeTotalItemBase(rewards, granted, isMerge);
        UIManager.Instance.PopGetReward(rewards);
        _ = _saves.Save();
    }

    private void ShowChestInfo()
    {
        var tier = _selectedTier;
        UIManager.Instance.Pop<PopupGetChanceInfo>(popup => popup.SetData(() => new ArtifactBoxItem(tier, 1).GetName(),
            [.. _boxManager.GetArtifactBoxChanceChart(tier).Select(entry => KeyValuePair.Create(entry.Item, entry.Chance))]));
    }
}
