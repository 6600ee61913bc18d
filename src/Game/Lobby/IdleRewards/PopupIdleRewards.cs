namespace Quorvane.Lobby;

/// <summary>Shows the idle rewards, and pays them when the player takes them or leaves.</summary>
public sealed class PopupIdleRewards(IdleRewards idle, FastBattles fastBattles) : Popup
{
    private static readonly IdleReward NoReward = new([], 0);

    private IdleReward _reward = NoReward;

    public bool HasRewards => _reward.Items.Count > 0;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_clearbattle_title,
        Paragraph("txtDescription", static () => Lang.K.main_popup_clearbattle_txt_description).Mid().Colored(Palette.Muted).Wide(800),
        Column(
            Label("txtIdleTime", () => idle.Time / TimeUtils.OneSecondMillisecond, static time => TimeUtils.ConvertTimeString(seconds: time))
                .Styled(TextStyles.Title).Colored(Palette.Value),
            Bar(() => (float)idle.Time / idle.MaxTime, Palette.Progress).Sized(700, 40),
            Label("txtMaxIdleTime", () => idle.MaxTime,
                static time => Lang.K.main_popup_clearbattle_txt_max_clear_time(Lang.K.main_hour(time / TimeUtils.OneHourMillisecond)))
                .Colored(Palette.Muted),
            Row(Rate(CurrencyType.Gold, "txtGoldReward", () => idle.GoldPerHour),
                Rate(CurrencyType.EquipStone, "txtEquipstoneReward", () => idle.ShardsPerHour)).Spaced(20))
            .Spaced(18).Padded(40, 28).OnCard().Wide(800),
        Group(
            ItemGrid("rewardGrid", () => _reward.Items).Filling(12),
            Label("objEmpty", static () => Lang.K.main_popup_clearbattle_noreward).Colored(Palette.Muted).Centered().ShownWhile(() => !HasRewards))
            .OnWell().Sized(800, 400),
        Row(
            Button("btnClear", static () => UIManager.Instance.Pop(PopupType.Popup_Sweep),
                Label(static () => Lang.K.main_fast_clear).Styled(TextStyles.Button).Sharing(),
                Price("txtPrice", static () => CurrencyType.Energy, static () => FastBattles.Price))
                .Badged(() => fastBattles.CanBuy || fastBattles.AdsLeft > 0).Wide(390),
            Button("btnGet", Take, static () => Lang.K.main_receive).Badged(() => idle.Time >= idle.MaxTime).Wide(390)
                .Bound(() => HasRewards, static (button, hasRewards) => button.Kind = hasRewards ? ButtonKind.Primary : ButtonKind.NotYet)).Spaced(20),
        CloseButton(Close).PrimaryWhile(() => !HasRewards));

    protected override void OnOpening() => _reward = idle.Draw();

    /// <summary>Another hour may complete while this is open.</summary>
    protected override void OnStep(float seconds)
    {
        if (!HasRewards && idle.IsDue)
            _reward = idle.Draw();
    }

    protected override void OnClosed() => TakeRewards();

    private static Flow Rate(CurrencyType currency, string name, Func<int> perHour) =>
        Figure(name, currency.GetImage()?.Name ?? "", () => $"{((BigInteger)perHour()).GetUnitString()}/{Lang.K.main_only_hour}")
            .Wide(330).ShownWhile(() => perHour() > 0);

    private void Take()
    {
        if (!HasRewards)
            UIManager.Instance.PopToastMessage(Lang.K.main_panel_clearbattle_noreward);
        TakeRewards();
    }

    private void TakeRewards()
    {
        if (!HasRewards)
            return;
        var granted = idle.Grant(_reward);
        _reward = NoReward;
        UIManager.Instance.PopGetReward(granted);
    }
}
