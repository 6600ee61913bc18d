namespace Quorvane.Startup;

/// <summary>The ways out of the running game.</summary>
internal static class GameExit
{
    /// <summary>Saves and leaves. If saving fails, asks before progress is lost.</summary>
    public static async Task SaveAndLeave(string title, Action leave)
    {
        if (await UIManager.Instance.Load(Main.Instance.Get<SaveManager>().Save))
            leave();
        else
            Ask(title, Lang.K.main_popup_settings_unsaved, leave, isDangerous: true);
    }

    public static void Ask(string title, string text, Action yes, bool isDangerous = false) =>
        UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(title, text, yes, static () => { }, canDismiss: true, isDangerous: isDangerous));
}
