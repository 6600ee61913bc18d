namespace Quorvane.Shop;

/// <summary>A box opens, and its contents fly to their places one by one.</summary>
public sealed class PopupSummonResultFixedGrid : Popup
{
    private const string SkipKey = "summon_skip_Equip_key";
    private const int MaxItems = 10;
    private const int Columns = 4;
    private const float RewardSize = 190;
    private const float Gap = 34;
    private const float OpeningTime = 0.817f;
    private const float LaunchTime = 0.05f;
    private const float FlightTime = 0.2f;
    private const float ShakeTime = 0.5f;

    private readonly bool[] _isRevealed = new bool[MaxItems];
    private readonly List<Image> _trails = [];
    private readonly Tiles _grid = Tiles(0).Spaced(Gap, Gap).Wide(Columns * (RewardSize + Gap) - Gap);
    private readonly Node _chest = Group().Sized(420, 420).CenterAt(540, 1340);
    private List<ItemBase> _items = [];
    private BoxType _box;
    private Func<SummonOffer>? _nextOffer;
    private Action? _openAgain;
    private bool _isOpened;
    private bool _isDone;

    internal override IReadOnlyList<ItemBase> Gains => _items;

    protected override bool ClosesOutside => _isDone;

    private static bool IsSkipped => Preferences.IsOn(SkipKey);

    private Tier BestTier => _items.Count == 0 ? Tier.None : _items.Max(static item => item.Tier);

    /// <param name="nextOffer">What opening the same number again would cost; null hides the button.</param>
    public void SetData(List<ItemBase> items, BoxType box, Func<SummonOffer>? nextOffer, Action? openAgain) =>
        (_items, _box, _nextOffer, _openAgain) = (items, box, nextOffer, openAgain);

    protected override Node Build()
    {
        _grid.Along = Align.Middle;
        var cellCount = 0;
        _grid.Bound(() => _items.Count, static (grid, count) => grid.Scale = new Vector2(count == 1 ? 1.6f : 1));
        _grid.Each(() => _items, item => ResultCell(item, cellCount++));
        _chest.Add(Icon("rays", 620).Centered().Rotating().Tinted(() => Palette.Of(BestTier)), Icon(() => _box.GetImageName(), 340).Centered());
        for (var i = 0; i < MaxItems; i++)
            _trails.Add(Icon("rays", 190).CenterAt(_chest.Position.X, _chest.Position.Y));
        return Group(
            Ribbon(() => _items.Exists(static item => item is EquipmentItem)
                ? Lang.K.main_popup_summon_result_txt_title : Lang.K.main_popup_rewardlist_title).Pinned(0.5f, 0, 0, 300),
            _grid.Centered(0, -150),
            Label("txtItemName", () => _items.Count == 1 ? _items[0].GetName() : "").Styled(TextStyles.Name).Outlined().Colored(() => Palette.TextOf(BestTier))
                .Centered(0, 90).ShownWhile(() => _isOpened),
            _chest.ShownWhile(() => !_isOpened),
            Group([.. _trails]).Filling(),
            Actions().Pinned(0.5f, 0, 0, 1400).ShownWhile(() => _isDone),
            Toggle("toggleSkip", static () => IsSkipped, SetSkipping, static () => Lang.K.main_skip_animation).Pinned(0.5f, 0, 0, 1580)
                .ShownWhile(() => _isOpened)).Filling();
    }

    protected override void OnOpening()
    {
        (_isOpened, _isDone) = (false, false);
        Array.Clear(_isRevealed);
        foreach (var trail in _trails)
            trail.IsVisible = false;
    }

    protected override void OnShown() => Start(Reveal());

    private Flow Actions() => Row(
        Button("btnClose", Close, static () => Lang.K.main_confirm).Primary().Sized(400, 132),
        Button("btnRetry", Retry, Column(
            Label("txtCount", () => _nextOffer?.Invoke().Count ?? 0, static count => Lang.K.main_open_box_count(count)).Styled(TextStyles.Button),
            Price("txtPrice", () => _nextOffer?.Invoke().Currency ?? CurrencyType.Gem, () => _nextOffer?.Invoke().Price ?? 0, 30)).Spaced(0))
            .Guarded().Sized(400, 132).ShownWhile(() => _nextOffer is not null))
        .Spaced(24);

    private static void SetSkipping(bool isOn) => Preferences.SaveSwitch(SkipKey, isOn);

    private UIButton ResultCell(Func<ItemBase> item, int index) => ItemCell(item, RewardSize)
        .Bound(() => _isRevealed[index], static (cell, isRevealed) =>
        {
            (cell.Opacity, cell.IsEnabled) = (isRevealed ? 1 : 0, isRevealed);
            if (isRevealed)
                cell.Animate(0.26f, Easing.Pop, progress => cell.Scale = new Vector2(progress));
        });

    private static bool IsSuperior(ItemBase item) => item is EquipmentItem { IsSuperior: true };

    private IEnumerator<Wait> Reveal()
    {
        if (!IsSkipped)
        {
            _chest.Animate(OpeningTime, Easing.Linear,
                progress => (_chest.Rotation, _chest.Scale) = (MathF.Sin(progress * 40) * 7 * progress, new Vector2(0.8f + 0.3f * progress)));
            yield return Wait.RealSeconds(OpeningTime);
            var order = _items.Count < MaxItems ? Enumerable.Range(0, _items.Count) : Enumerable.Range(0, _items.Count).Shuffle(0);
            foreach (var index in order)
            {
                Launch(index);
                yield return Wait.RealSeconds(IsSuperior(_items[index]) ? FlightTime + ShakeTime : LaunchTime);
            }
            yield return Wait.RealSeconds(FlightTime);
        }
        Array.Fill(_isRevealed, true);
        SFXManager.Instance.PlaySound(SFXType.OpenGetReward);
        _isOpened = true;
        yield return Wait.RealSeconds(0.5f);
        _isDone = true;
    }

    /// <summary>Flies a light in the item's tier color along a curve to its place.</summary>
    private void Launch(int index)
    {
        var (trail, cellBounds) = (_trails[index], _grid.Children[index].RectOn(Content!));
        var (from, to) = (_chest.Position, new Vector2(cellBounds.MidX, cellBounds.MidY));
        var controlPoint = (from + to) / 2 + new Vector2(0, Vector2.Distance(from, to) * Session.Current.World.Random.Range(-0.6f, 0.1f));
        (trail.IsVisible, trail.Tint, trail.Scale) = (true, Palette.Of(_items[index].Tier), new Vector2(IsSuperior(_items[index]) ? 1.5f : 1));
        trail.Animate(FlightTime, Easing.Linear, progress =>
            trail.Shift = Vector2.Lerp(Vector2.Lerp(from, controlPoint, progress), Vector2.Lerp(controlPoint, to, progress), progress) - from)
            .Then(() => Land(index));
    }

    private void Land(int index)
    {
        _trails[index].IsVisible = false;
        _isRevealed[index] = true;
        SFXManager.Instance.PlaySound(SFXType.UI_Get);
        if (IsSuperior(_items[index]))
            _grid.Animate(ShakeTime, Easing.Linear,
                progress => _grid.Shift = new Vector2(MathF.Sin(progress * 90), MathF.Cos(progress * 70)) * 12 * (1 - progress));
    }

    private void Retry()
    {
        CloseQuietly();
        _openAgain?.Invoke();
    }
}
