namespace Quorvane.Dungeons;

/// <summary>Opens a chest of the mine in four tries, each of which may raise its tier. The contents are already granted.</summary>
public sealed class MineGiftPopup(Tier tier, IReadOnlyList<ItemBase> rewards) : Popup
{
    private const int TryCount = 4;

    private readonly bool?[] _shownResults = new bool?[TryCount];
    private readonly Node _box = Icon("atlas_mine_tile_GiftBox_1", 300);
    private readonly bool[] _results = DrawResults((int)tier);
    private Tier _shownTier = Tier.D;

    public bool IsOpened => !_shownResults.Contains(null);

    protected override bool ClosesOutside => false;

    protected internal override bool HidesGains => true;

    protected override Node Build() => Frame(static () => Lang.K.main_mine,
        Label("txtTier", () => _shownTier, static tier => tier.GetName()).Styled(TextStyles.Title).Colored(() => Palette.TextOf(_shownTier)),
        Touchable("btnGift", OpenStep,
            Icon("rays", 560).Centered().RotatingForAWhile().Bound(() => _shownTier, static (rays, tier) => rays.Tint = Palette.Of(tier)),
            _box.Centered()).Sized(760, 460),
        Paragraph("txtDescription", static () => Lang.K.main_mine_chest_desc).Mid().Colored(Palette.Muted).Wide(760),
        Row([.. Enumerable.Range(0, TryCount).Select(CheckMark)]).Spaced(24).Along(Align.Middle),
        Button("btnOpen", OpenStep, Icon("ui_hand", 72)).Primary().As(KeyRole.Back).Wide(300).EnabledWhile(() => !IsOpened));

    /// <summary>One success for each tier above the lowest, in any order.</summary>
    private static bool[] DrawResults(int successes)
    {
        var results = Enumerable.Range(0, TryCount).Select(index => index < successes).ToArray();
        Session.Current.World.Random.Shuffle(results);
        return results;
    }

    private Node CheckMark(int index) => Group(
        new Box(Palette.Well, 50) { Border = 6, BorderColor = Palette.Rim }.Filling(),
        Icon(() => _shownResults[index] switch { true => "ui_check", false => "ui_close", null => "" }, 56).Centered()).Sized(100, 100)
        .Bound(() => _shownResults[index], static (mark, result) =>
        {
            if (result is not null)
                mark.Animate(0.26f, Easing.Pop, progress => mark.Scale = new Vector2(progress));
        });

    private void OpenStep()
    {
        var next = Array.IndexOf(_shownResults, null);
        if (next < 0)
            return;
        _shownResults[next] = _results[next];
        if (_results[next])
        {
            _shownTier++;
            _box.Animate(0.32f, Easing.BackOut, progress => _box.Scale = new Vector2(float.Lerp(1.3f, 1, progress)));
            SFXManager.Instance.PlaySound(SFXType.UI_Success);
        }
        else
        {
            _box.Animate(0.24f, Easing.Linear, progress => _box.Shift = new Vector2(MathF.Sin(progress * 19) * 16 * (1 - progress), 0));
            SFXManager.Instance.PlaySound(SFXType.Miss);
        }
        if (next == TryCount - 1)
            this.Start(ShowRewards());
    }

    private IEnumerator<Wait> ShowRewards()
    {
        yield return Wait.RealSeconds(0.5f);
        SFXManager.Instance.PlaySound(SFXType.OpenGetReward);
        _box.Animate(0.5f, Easing.QuadIn, progress => (_box.Scale, _box.Opacity) = (new Vector2(1 + progress), 1 - progress));
        yield return Wait.RealSeconds(0.6f);
        CloseQuietly();
        UIManager.Instance.PopGetReward(rewards);
    }
}
