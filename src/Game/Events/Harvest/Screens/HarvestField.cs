namespace Quorvane.Events;

/// <summary>The playable harvest board: a swipe anywhere pushes all tiles, a tap on the land beside the field buys it.</summary>
internal sealed class HarvestField : TouchArea
{
    public const float SideLength = RimWidth * 2 + Columns * (CellSize + Gap) - Gap;

    private const int Columns = Harvest2048Config.BoardSize;
    private const float CellSize = 108;
    private const float Gap = 8;
    private const float RimWidth = 12;
    private const float SlideTime = 0.13f;

    private readonly Harvest2048Content _content;
    private readonly Node _tileLayer = Group().Filling();
    private readonly Node?[] _tilesByCell = new Node?[Columns * Columns];
    private bool _hasSwiped;
    private bool _isSliding;

    public HarvestField(Harvest2048Content content)
    {
        _content = content;
        InterceptsDrags = true;
        Pressed = _ => _hasSwiped = false;
        Dragged = touch => Swipe(touch.Offset);
        this.Sized(SideLength, SideLength).OnWell();
        for (var index = 0; index < _tilesByCell.Length; index++)
            Add(LandAt(index));
        Add(_tileLayer, PushHint());
        // A new season replaces the cells.
        this.Bound(() => content.Board.Cells, static (field, _) => field.ShowTiles()).WhenShown(static field => field.Reset());
        Shown += () => Tree!.KeyPressed += HandleKey;
        Hidden += () => Tree!.KeyPressed -= HandleKey;
    }

    private Harvest2048Board Board => _content.Board;

    public void Sow()
    {
        if (_isSliding || _content.SpawnTile() is not { } index)
            return;
        SFXManager.Instance.PlaySound(SFXType.Spawn);
        Grow(ShowTile(index), 0.4f, Easing.BackOut);
    }

    /// <summary>Flies all crops to their counter.</summary>
    public void Harvest()
    {
        if (_isSliding || _content.Harvest() == 0)
            return;
        SFXManager.Instance.PlaySound(SFXType.halloween_result_01);
        foreach (var tile in _tilesByCell.OfType<Node>())
            RewardFlights.Start([new EventCurrencyItem(_content.Crop, 1)], tile);
        ShowTiles();
    }

    public void Push(HarvestDirection direction)
    {
        if (_isSliding)
            return;
        if (_content.TryMove(direction, out var result, out var rewards))
            Start(Slide(result, rewards));
        else if (_content.IsActive())
            UIManager.Instance.PopToastMessage(
                Board.Sum == 0 ? Lang.K.minigame_harvest_2048_notile
                : Board.IsFullAndBlocked ? Lang.K.minigame_harvest_2048_tilefull
                : Lang.K.minigame_harvest_2048_nomove);
    }

    private void Reset()
    {
        _isSliding = false;
        ShowTiles();
    }

    /// <summary>One swipe pushes once, as soon as its direction is clear.</summary>
    private void Swipe(Vector2 offset)
    {
        const float threshold = 24;
        if (_hasSwiped || Math.Max(Math.Abs(offset.X), Math.Abs(offset.Y)) < threshold)
            return;
        _hasSwiped = true;
        Push(Math.Abs(offset.X) > Math.Abs(offset.Y)
            ? offset.X > 0 ? HarvestDirection.Right : HarvestDirection.Left
            : offset.Y > 0 ? HarvestDirection.Down : HarvestDirection.Up);
    }

    private void HandleKey(KeyPress press)
    {
        HarvestDirection? direction = press.Key switch
        {
            Key.Left => HarvestDirection.Left,
            Key.Right => HarvestDirection.Right,
            Key.Up => HarvestDirection.Up,
            Key.Down => HarvestDirection.Down,
            _ => null,
        };
        if (direction is { } pushDirection && UIManager.Instance.GetPopupCount() == 1)
            Push(pushDirection);
    }

    /// <summary>Demonstrates pushing until the player's first merge. The text lies above the field, where there is no score yet.</summary>
    private Node PushHint()
    {
        var text = Column(Paragraph("txtPushHint", static () => Lang.K.MainEventType_desc_MinigameHarvest2048).Mid().Wide(740))
            .Padded(44, 31).OnWell().BlockingTouch().Pinned(0.5f, 0, 0, -3);
        text.Pivot = new Vector2(0.5f, 1);
        return Group(
            Icon("ui_hand", 120).Centered()
                .EachFrame(static (hand, _) => hand.Shift = new Vector2(150 * MathF.Sin((float)(hand.Tree!.World.RealTime * Math.Tau / 2.4)), 30)),
            text).Filling().ShownWhile(() => _content.TotalScore == 0 && Board.Sum > 0);
    }

    private Node LandAt(int index)
    {
        Func<Purse> purse = () => _content.Crop;
        var isTooExpensive = () => !purse().CanPay(_content.UnlockPrice);
        var rim = new Box(default, 26) { Border = 5, BorderColor = Palette.Value }.Filling(2).Ordered(-1);
        // Red is only legible on dark. A pill would be wider than the land.
        var shade = new Box(Palette.Well.WithAlpha(225), 22).Filling(6).Ordered(-1).ShownWhile(isTooExpensive);
        return Group(
            new Image().Filling().Bound(() => LandSpriteOf(index), static (land, sprite) => land.Sprite = sprite),
            Touchable("btnUnlock" + index, () => Unlock(index), shade, rim, Row(CurrencyIcon(purse, 38),
                    Label("txtPrice", () => _content.UnlockPrice, static price => ((BigInteger)price).GetMoneyString())
                        .Styled(TextStyles.Button).Sized(28).RedWhile(isTooExpensive)).Spaced(2))
                .Filling().ShownWhile(() => Board.IsUnlockable(index))).At(PositionOf(index).X, PositionOf(index).Y, CellSize, CellSize);
    }

    private string LandSpriteOf(int index) => Board.IsUnlocked(index) ? "harvest_soil" : Board.IsUnlockable(index) ? "harvest_meadow" : "harvest_wild";

    private void Unlock(int index)
    {
        if (_isSliding || !_content.TryUnlock(index))
            return;
        SFXManager.Instance.PlaySound(SFXType.Break_Barrier);
        var middle = PositionOf(index) + new Vector2(CellSize / 2);
        var dust = Icon("burst_Light", CellSize * 1.6f).CenterAt(middle.X, middle.Y).RemovedWhenHidden();
        Add(dust);
        dust.Animate(0.35f, Easing.CubicOut, progress => (dust.Scale, dust.Opacity) = (new Vector2(0.3f + 0.7f * progress), 1 - progress))
            .Then(() => Remove(dust));
    }

    private IEnumerator<Wait> Slide(Harvest2048MoveResult result, IReadOnlyList<ItemBase> rewards)
    {
        _isSliding = true;
        foreach (var (from, to) in result.Moves)
            SlideTile(from, to);
        foreach (var (first, second, to, _) in result.Merges)
        {
            SlideTile(first, to);
            SlideTile(second, to);
        }
        yield return Wait.RealSeconds(SlideTime);
        _isSliding = false;
        ShowTiles();
        foreach (var merge in result.Merges)
        {
            Grow(_tilesByCell[merge.ToIndex]!, 0.7f, Easing.Pop);
            ShowScore(merge);
        }
        if (result.Merges.Count > 0)
            SFXManager.Instance.PlaySound(SFXType.Merge);
        QuestWidgets.ShowRewards(rewards);
    }

    private void SlideTile(int from, int to)
    {
        var (tile, offset) = (_tilesByCell[from]!, PositionOf(to) - PositionOf(from));
        tile.Animate(SlideTime, Easing.QuadOut, progress => tile.Shift = offset * progress);
    }

    private void ShowScore(HarvestTileMerge merge)
    {
        var position = PositionOf(merge.ToIndex) + new Vector2(CellSize / 2, 0);
        var score = Label(() => $"+{merge.Value}").Styled(TextStyles.Name).Colored(Palette.Value).CenterAt(position.X, position.Y).RemovedWhenHidden();
        Add(score);
        score.Animate(0.6f, Easing.CubicOut, progress => (score.Shift, score.Opacity) = (new Vector2(0, -70 * progress), Math.Min(1, 3 * (1 - progress))))
            .Then(() => Remove(score));
    }

    private void ShowTiles()
    {
        _tileLayer.Clear();
        Array.Clear(_tilesByCell);
        for (var index = 0; index < _tilesByCell.Length; index++)
        {
            if (Board.Cells[index] != 0)
                ShowTile(index);
        }
    }

    private Node ShowTile(int index)
    {
        var (position, value) = (PositionOf(index), Board.Cells[index]);
        var tile = Group(
            new Image("harvest_tile_" + Math.Min(value, Harvest2048Board.MaxMergeValue)).Filling(),
            Label(() => $"{value}").Styled(TextStyles.Button).Pinned(0.5f, 1, 0, 8)).At(position.X, position.Y, CellSize, CellSize);
        _tileLayer.Add(tile.EachFrame(static (tile, _) => tile.Rotation = 2 * MathF.Sin((float)(tile.Tree!.World.RealTime * Math.Tau / 4))));
        return _tilesByCell[index] = tile;
    }

    private static void Grow(Node tile, float from, Easing easing) =>
        tile.Animate(0.18f, easing, progress => tile.Scale = new Vector2(float.Lerp(from, 1, progress)));

    private static Vector2 PositionOf(int index) => new Vector2(index % Columns, index / Columns) * (CellSize + Gap) + new Vector2(RimWidth);
}
