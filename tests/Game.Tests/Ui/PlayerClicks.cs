namespace Quorvane.Tests.Ui;

internal static class PlayerClicks
{
    /// <summary>Opens a screen by the player's own clicks, so that their side effects show, too.</summary>
    public static void Press(this UIManager screens, params ReadOnlySpan<string> controls)
    {
        foreach (var control in controls)
            Assert.True(screens.Root.Tree!.Press(control), control);
    }
}
