namespace Quorvane.Dungeons;

/// <summary>One tile of the mine's board. While sliding out, it still shows the old one.</summary>
internal sealed class MineCell : Node
{
    private const float SlideDistance = 360;

    private MineTile? _shownTile;

    public MineCell(int index, Func<MineCell, bool> mayStrike, Action<MineCell> strike)
    {
        this.With(Touchable("mineCell" + index, () =>
        {
            if (mayStrike(this))
                strike(this);
        },
            FrameArt("well").Ordered(-1),
            new Image().Filling(2).Bound(() => ClosedSprite, static (ground, sprite) => ground.Sprite = sprite),
            Icon(() => Reward?.GetImage()?.Name, 84).Centered().ShownWhile(() => Reward is not null))
            .EnabledWhile(() => ClosedSprite.Length > 0 || Reward is not null).Badged(() => _shownTile?.Type.IsChart() is false).Filling());
    }

    public MineTile Tile { get; private set; } = new();

    public bool IsMoving { get; private set; }

    /// <summary>Whether it holds a reward to collect.</summary>
    public bool HoldsReward => Reward is not null;

    /// <summary>Shows a tile at once, or by sliding out on one side and in on the other.</summary>
    public void Show(MineTile tile, bool isAnimated)
    {
        Tile = tile;
        if (!isAnimated)
        {
            _shownTile = tile;
            return;
        }
        IsMoving = true;
        Animate(0.32f, Easing.QuadIn, progress => (Shift, Scale) = (new Vector2(-SlideDistance * progress, 0), new Vector2(1 - progress))).Then(() =>
        {
            _shownTile = tile;
            Animate(0.34f, Easing.CubicOut, progress => (Shift, Scale) = (new Vector2(SlideDistance * (1 - progress), 0), new Vector2(progress)))
                .Then(() => IsMoving = false);
        });
    }

    /// <summary>Skips to the end of the animation when the screen closes.</summary>
    public void FinishAnimation() => (IsMoving, _shownTile, Shift, Scale) = (false, Tile, default, Vector2.One);

    public void Shake() => Animate(0.18f, Easing.Linear, progress => Shift = new Vector2(MathF.Sin(progress * 19) * 9 * (1 - progress), 0));

    private CurrencyType? Reward =>
        _shownTile is { IsOpen: true, IsGet: false, Reward: not CurrencyType.None } tile && tile.Type.IsChart() ? tile.Reward : null;

    private string ClosedSprite => _shownTile is null ? ""
        : !_shownTile.Type.IsChart() ? $"atlas_mine_tile_{_shownTile.Type}_1"
        : _shownTile.IsOpen ? "" : $"atlas_mine_tile_{_shownTile.Type}_{_shownTile.Hp}";
}
