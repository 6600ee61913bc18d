namespace Quorvane.BattleUi;

/// <summary>A choice over the standing battle: dark behind, a ribbon, what there is to choose, and buttons below.</summary>
internal abstract class ChoicePopup<T> : Node where T : BattleChoice
{
    protected const float ShrinkTime = 200;

    /// <summary>From the pick to the end of the popup.</summary>
    private const float ClosingTime = 500;

    protected ChoicePopup(T choice)
    {
        Choice = choice;
        this.Filling().Add(Scrim(), Icon("rays", 1000).Around(540, 290).Faded(0.4f).Turning());
    }

    protected T Choice { get; }

    protected BattleManager Battle => Choice.Battle;

    protected Player Hero => Battle.player!;

    /// <summary>The player has chosen; nothing more can be pressed.</summary>
    protected bool IsClosing { get; private set; }

    protected static Node Heading(Func<string> title) => Group(FrameArt("ribbon"),
        Label("txtTitle", title).Styled(TextStyles.Title).Sized(66).Filling(100, 0, 100, 24)).At(190, 226, 700, 130);

    protected void Close()
    {
        Choice.Close();
        Parent?.Remove(this);
    }

    /// <summary>Lets what wasn't chosen shrink away, and goes on a moment later.</summary>
    protected void Leave(IEnumerable<Node> rest, Action then)
    {
        IsClosing = true;
        foreach (var left in rest)
            left.Animate(ShrinkTime, Easing.Linear, way => left.Scale = new Vector2(1 - way));
        Animate(ClosingTime, Easing.Linear, static _ => { }).Then(() =>
        {
            IsClosing = false;
            then();
        });
    }
}
