using SkiaSharp;

namespace Quorvane.Events;

/// <summary>A card showing a total. It starts face down, and shatters when its owner loses.</summary>
internal sealed class BlackjackCard : Node
{
    private readonly Box _flash = new(SKColors.White, 24);
    private readonly Image _burst = new Image("burst_Light").Sized(340, 340).Centered();

    public BlackjackCard(string frontSprite, int limit)
    {
        this.Sized(190, 236).With(
            Group(
                new Image().Filling().Bound(() => IsFaceUp, (card, isFaceUp) => card.Sprite = isFaceUp ? frontSprite : "blackjack_card_back"),
                Label("txtTotal", () => Total, static total => $"{total}")
                    .Styled(TextStyles.Display).Colored(Palette.Value).Centered(0, -8).ShownWhile(() => IsFaceUp),
                Bar(() => Total / (float)limit, Palette.Progress).Sized(132, 28).Pinned(0.5f, 1, 0, 26).ShownWhile(() => IsFaceUp),
                _flash.Filling(4).Faded(0)).Filling().ShownWhile(() => !IsBroken),
            _burst.Faded(0));
    }

    public int Total { get; private set; }
    public bool IsFaceUp { get; private set; }
    public bool IsBroken { get; private set; }

    /// <summary>Stops all animations and resets the card.</summary>
    public void Reset(int total, bool isFaceUp)
    {
        StopAnimations();
        (Total, IsFaceUp, IsBroken) = (total, isFaceUp, false);
        (Scale, Shift, _flash.Opacity, _burst.Opacity) = (Vector2.One, Vector2.Zero, 0, 0);
    }

    public IEnumerator<Wait> TurnOver()
    {
        const float halfTurnTime = 0.12f;
        SFXManager.Instance.PlaySound(SFXType.christmas_card_01);
        Animate(halfTurnTime, Easing.QuadIn, progress => Scale = new Vector2(1 - progress, 1 + 0.08f * progress));
        yield return Wait.RealSeconds(halfTurnTime);
        IsFaceUp = !IsFaceUp;
        Animate(halfTurnTime, Easing.QuadOut, progress => Scale = new Vector2(progress, 1.08f - 0.08f * progress));
        yield return Wait.RealSeconds(halfTurnTime);
    }

    /// <summary>Adds one pip of a die.</summary>
    public void AddPip()
    {
        Total++;
        SFXManager.Instance.PlaySound(SFXType.UI_Get);
        Flash(0.22f, 0.4f);
        Animate(0.2f, Easing.CubicOut, progress => Scale = new Vector2(1.1f - 0.1f * progress));
    }

    public void Flash(float seconds, float brightness = 1) =>
        _flash.Animate(seconds, Easing.Linear, progress => _flash.Opacity = brightness * (1 - progress));

    public IEnumerator<Wait> Break()
    {
        const float shakeTime = 0.55f;
        Animate(shakeTime, Easing.QuadIn, progress =>
        {
            var random = Tree!.World.Random;
            Shift = new Vector2(random.Range(-1f, 1f), random.Range(-1f, 1f)) * 18 * progress;
            Scale = new Vector2(1 + 0.08f * progress);
            _flash.Opacity = progress;
        });
        yield return Wait.RealSeconds(shakeTime);
        IsBroken = true;
        SFXManager.Instance.PlaySound(SFXType.Break_Barrier);
        _burst.Animate(0.35f, Easing.CubicOut, progress => (_burst.Scale, _burst.Opacity) = (new Vector2(0.3f + 0.7f * progress), 1 - progress));
        yield return Wait.RealSeconds(0.4f);
    }
}
