namespace Quorvane.Ui;

public sealed partial class UIManager
{
    private readonly Dictionary<PanelType, Panel> _panels = [];
    private readonly Stack<PanelType> _history = [];

    /// <summary>Switches to a panel. A lobby panel replaces the current one; a battle stacks on top of it.</summary>
    public void GoPanel(PanelType type)
    {
        Log.Info("[Navigation] GoPanel " + type);
        if (_history.TryPeek(out var topPanel))
        {
            if (topPanel == type)
                return;
            FindPanel(topPanel)?.Hide();
            if (type.IsMainPanel())
                _history.Pop();
        }
        _isReachedByReturn = false;
        ShowPanel(type);
        FindPanel(type)?.OnArrived();
        EventTracker.UIOpen(type.ToString());
        SFXManager.Instance.PlaySound(SFXType.popup_open);
    }

    /// <summary>Switches to a panel that is used only once, such as a battle's.</summary>
    public void GoPanel(PanelType type, Panel panel)
    {
        if (_panels.Remove(type, out var former))
            Root.Remove(former);
        Root.Add((_panels[type] = panel).Ordered(Layers.Panels));
        if (_history.TryPeek(out var topPanel) && topPanel == type)
            panel.Open();
        else
            GoPanel(type);
    }

    /// <summary>Returns to the previous panel, or to the lobby.</summary>
    public void Back()
    {
        if (_history.TryPop(out var topPanel))
            FindPanel(topPanel)?.Hide();
        if (_history.TryPeek(out var previous))
            GetUIPanel(previous)?.Open();
        else
            ShowPanel(PanelType.Panel_Main);
    }

    public PanelType GetTopPanel() => _history.TryPeek(out var topPanel) ? topPanel : PanelType.Panel_Main;

    /// <summary>Whether a panel is shown with no popup over it. The first panel would close popups opened before it.</summary>
    public bool IsPanelOnTop => GetPopupCount() == 0 && FindPanel(GetTopPanel()) is { IsShown: true };

    /// <summary>The panel, shown or not. If the type is unknown, logs an error and returns null.</summary>
    public Panel? GetUIPanel(PanelType type)
    {
        if (_panels.TryGetValue(type, out var panel))
            return panel;
        if (_screens.Make(type) is not { } created)
        {
            Log.Error($"[Screens] There is no {type}.");
            return null;
        }
        Root.Add(created.Ordered(Layers.Panels));
        return _panels[type] = created;
    }

    private Panel? FindPanel(PanelType type) => _panels.GetValueOrDefault(type);

    private void ShowPanel(PanelType type)
    {
        if (!_history.TryPeek(out var topPanel) || topPanel != type)
            _history.Push(type);
        GetUIPanel(type)?.Open();
    }
}
