namespace Quorvane.Tests.Ui;

internal static class PlayersWay
{
    /// <summary>Goes to a screen as the player does, so that what only follows his steps is seen, too.</summary>
    public static void Press(this UIManager screens, params ReadOnlySpan<string> controls)
    {
        foreach (var control in controls)
            Assert.True(screens.Root.Tree!.Press(control), control);
    }
}
