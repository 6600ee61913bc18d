namespace Quorvane.Progression;

/// <summary>All statues, and the button that creates new ones.</summary>
public sealed class PanelUpgradeStatue : Flow
{
    private const int Columns = 4;

    private readonly StatueManager _statues;
    private readonly Dictionary<StatueType, StatueCard> _cards = [];

    public PanelUpgradeStatue(StatueManager statues) : base(isRow: false)
    {
        _statues = statues;
        var grid = Tiles(Columns).Spaced(16, 16);
        foreach (var statue in _statues.StatueStorage)
            grid.Add(_cards[statue.SubType] = new StatueCard(statue, card => ShowInfo(statue, card)));
        this.Spaced(16).Padded(24, 12).Across(Align.Stretch).With(
            Row(
                Label("txtTotalLevel", Revealed(_statues.GetTotalLevel), static level => Lang.K.main_panel_character_statue_totalLevel(level))
                    .Sized(34).Left().Sharing(),
                Button("btnStat", static () => UIManager.Instance.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.Statue)),
                    Icon("atlas_main_status", 50)).Neutral().Sized(92, 84),
                Button("btnRateInfo", ShowRateInfo, Icon("ui_info", 44)).Neutral().Sized(92, 84)
                    .ShownWhile(() => !_statues.IsAllMaxLevel())).Spaced(12).Padded(28, 10, 16, 10).OnCard(),
            Scroll("scrollRect", Column(grid).Across(Align.Stretch).Padded(0, 8)).Sharing(),
            Row(PopupStatueResult.SkipToggle()).Along(Align.Middle).ShownWhile(() => !_statues.IsAllMaxLevel()),
            CreateButton());
    }

    public StatueCard GetCard(StatueItem statue) => _cards[statue.SubType];

    private Node CreateButton()
    {
        // The price depends on levels the reels still hide.
        var price = Revealed(_statues.GetPrice);
        return Row(
            Button("btnCreate", CreateStatue, Column(
                Label("txtCreateStatue", static () => Lang.K.main_panel_character_statue_create).Styled(TextStyles.Name),
                Row(
                    Label("noticeText", static () => Lang.K.main_free).Sized(34).Outlined().ShownWhile(() => price().IsZero),
                    Price("txtPrice", static () => StatueManager.CreationCurrency, price).ShownWhile(() => !price().IsZero))).Spaced(0))
                .PrimaryWhile(() => new Purse(StatueManager.CreationCurrency).CanPay(price()), ButtonKind.NotYet).High(148).Wide(560)
                .Badged(() => _statues.OnIsBadge.CurrentValue).ShownWhile(() => !_statues.IsAllMaxLevel()),
            Label("noticeText", static () => Lang.K.main_max).Styled(TextStyles.Name).High(148).ShownWhile(_statues.IsAllMaxLevel)).Along(Align.Middle);
    }

    private void CreateStatue()
    {
        if (_statues.Create() is { } creation)
            UIManager.Instance.Pop<PopupStatueResult>(popup => popup.SetData(creation, this));
    }

    private void ShowRateInfo() => UIManager.Instance.Pop<PopupGetChanceInfo>(popup => popup.SetData(
        static () => Lang.K.main_panel_character_statue_rateinfo,
        [.. _statues.GetStatueChanceTable().Select(entry => KeyValuePair.Create(entry, entry.DropChance))]));

    private static void ShowInfo(StatueItem statue, StatueCard card)
    {
        if (statue.IsLocked)
            UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetItem(statue.ForDisplay(1), card));
        else
            UIManager.Instance.Pop<PopupStatueInfo>(popup => popup.SetData([(statue, statue.Save!.Level)]));
    }
}
