namespace Quorvane.Progression;

/// <summary>Settings for what the workshop keeps in automatic mode.</summary>
public sealed class PopupAutoStone(SpiritStoneManager stones, INavigationManager navigation, IContentLockManager locks) : Popup
{
    private const float SelectorWidth = 400;

    private static readonly int MaxBatchSize = SpiritStoneAutoCreateFilter.GetAutoCreateBatchCount(WorkshopManager.MaxLevel);

    private readonly SettingAutoStone _settings = stones.AutoStoneSetting;
    private readonly List<StatInfoData> _options = [.. stones.Stats.AdditionalOptions];

    private int UnlockedBatchSize => SpiritStoneAutoCreateFilter.GetAutoCreateBatchCount(stones.Workshop.Level);

    /// <summary>The number of selectable options on stones of that tier.</summary>
    private int OptionCount => SpiritStoneStats.GetAdditionalOptionCount(_settings.tier);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_autostone_title,
        Paragraph("txtDescription", static () => Lang.K.main_popup_autostone_txt_description).Mid().Colored(Palette.Muted).Wide(800),
        Setting(static () => Lang.K.main_popup_autostone_txt_createamount,
            Dropdown("dropdownBatch", static () => MaxBatchSize, BatchText,
                () => SpiritStoneAutoCreateFilter.GetSelectedAutoCreateBatchCount(stones.Workshop.Level, _settings.batchCount) - 1,
                ChooseBatch, entry => entry >= UnlockedBatchSize)),
        Setting(static () => Lang.K.main_popup_autostone_txt_tier,
            Dropdown("dropdownTier", static () => (int)Tier.SSS + 1, TierText, () => (int)_settings.tier, ChooseTier)),
        Setting(static () => Lang.K.main_popup_autostone_txt_select_option, Column(
            OptionSelector("dropdownOption1", 1, () => _settings.option1, entry => _settings.option1 = entry),
            OptionSelector("dropdownOption2", 2, () => _settings.option2, entry => _settings.option2 = entry))).ShownWhile(() => OptionCount > 0),
        Toggle("toggleLowPower", () => _settings.sellLowPower, sells => _settings.sellLowPower = sells,
            static () => Lang.K.main_popup_autostone_toggle_low_power_autosell),
        Column(
            SpeedButton("btnSpeed", ViewLocale.MainPopupPass, static () => Lang.K.shop_zv_pass_workshop_0, static () => WorkshopSpeed.HasPass,
                static () => UIManager.Instance.Pop<Popup>(PopupType.Popup_Pass, static popup => popup.GoTo(ViewLocale.CharacterWorkshop))),
            SpeedButton("btnSpeed_ad", ViewLocale.MainPopupSubscribe, static () => Lang.K.shop_zv_remove_ad, AdManager.Instance.HasRemoveAd,
                () => navigation.NavigateTo(ViewLocale.MainPopupSubscribe))).Spaced(24),
        Button("btnStart", StartAutoCreateStone, static () => Lang.K.main_popup_autostone_btn_start).Primary().Guarded().Wide(440),
        CloseButton(Close));

    private static Flow Setting(Func<string> text, Node selector) =>
        Row(Label(text).Left().Sharing(), selector).Spaced(20).Padded(24, 14).OnCard().Wide(InnerWidth);

    private static string TierText(int entry) =>
        Lang.K.main_popup_autostone_option_tier_list(((Tier)entry).GetTextColor()[1..], ((Tier)entry).GetName());

    /// <summary>Offers a product that speeds up the workshop, until bought.</summary>
    private UIButton SpeedButton(string name, ViewLocale content, Func<string> product, Func<bool> isBought, Action offer) =>
        Button(name, offer, Icon(content.GetImage()?.Name, 60),
            Label(() => Lang.K.main_labelled(Lang.K.main_workshop_main_fastcreate, product())).Styled(TextStyles.Button).Sized(30)).Neutral().Wide(640)
            .ShownWhile(() => navigation.CanOffer(content) && !locks.IsLocked(content) && !isBought());

    private Dropdown OptionSelector(string name, int number, Func<int> chosen, Action<int> choose) =>
        Dropdown(name, () => _options.Count + 1, OptionText, chosen, choose).Wide(SelectorWidth).ShownWhile(() => OptionCount >= number);

    private string OptionText(int entry) => entry == 0 ? Lang.K.main_popup_autostone_option_random : _options[entry - 1].Stat.GetStatName();

    private string BatchText(int entry) => entry < UnlockedBatchSize
        ? $"{entry + 1}"
        : $"{entry + 1}  {Lang.K.main_level(SpiritStoneAutoCreateFilter.GetLevelOfBatch(entry + 1))}";

    /// <summary>Stores the maximum as 0, to grow with the workshop.</summary>
    private void ChooseBatch(int entry) => _settings.batchCount = entry + 1 == UnlockedBatchSize ? 0 : entry + 1;

    private void ChooseTier(int entry)
    {
        _settings.tier = (Tier)entry;
        _settings.option1 = OptionCount > 0 ? _settings.option1 : 0;
        _settings.option2 = OptionCount > 1 ? _settings.option2 : 0;
    }

    /// <summary>A stone waiting on the bench blocks production, so the player decides on it first.</summary>
    private void StartAutoCreateStone()
    {
        _settings.isAutoCreate = true;
        Close();
        if (stones.PendingStone is { } pending)
            StoneWidgets.ShowStone(pending);
    }
}
