namespace Quorvane.Ui;

public sealed partial class UIManager
{
    private readonly Dictionary<PanelType, Panel> _panels = [];
    private readonly Stack<PanelType> _history = [];

    /// <summary>Switches to a panel. One of the lobby's takes the place of the present one; a battle stacks on it.</summary>
    public void GoPanel(PanelType type)
    {
        Log.Info("[Navigation] GoPanel " + type);
        if (_history.TryPeek(out var top))
        {
            if (top == type)
                return;
            FindPanel(top)?.Hide();
            if (type.IsMainPanel())
                _history.Pop();
        }
        _isLedHere = false;
        ShowPanel(type);
        FindPanel(type)?.Reached();
        EventTracker.UIOpen(type.ToString());
        SFXManager.Instance.PlaySound(SFXType.popup_open);
    }

    /// <summary>Switches to a panel that was made for this one time, such as that of a battle.</summary>
    public void GoPanel(PanelType type, Panel panel)
    {
        if (_panels.Remove(type, out var former))
            Root.Remove(former);
        Root.Add((_panels[type] = panel).Ordered(Layers.Panels));
        if (_history.TryPeek(out var top) && top == type)
            panel.Open();
        else
            GoPanel(type);
    }

    /// <summary>Returns to the panel before, at last to the lobby.</summary>
    public void Back()
    {
        if (_history.TryPop(out var top))
            FindPanel(top)?.Hide();
        if (_history.TryPeek(out var before))
            GetUIPanel(before)?.Open();
        else
            ShowPanel(PanelType.Panel_Main);
    }

    public PanelType GetTopPanel() => _history.TryPeek(out var top) ? top : PanelType.Panel_Main;

    /// <summary>A panel is there and nothing lies over it. Before the first one comes, popups would be closed by it.</summary>
    public bool IsPanelFree => GetPopupCount() == 0 && FindPanel(GetTopPanel()) is { IsShown: true };

    /// <summary>The panel, shown or not; null after an error line when the game has none of that type.</summary>
    public Panel? GetUIPanel(PanelType type)
    {
        if (_panels.TryGetValue(type, out var panel))
            return panel;
        if (_screens.Make(type) is not { } made)
        {
            Log.Error($"[Screens] There is no {type}.");
            return null;
        }
        Root.Add(made.Ordered(Layers.Panels));
        return _panels[type] = made;
    }

    private Panel? FindPanel(PanelType type) => _panels.GetValueOrDefault(type);

    private void ShowPanel(PanelType type)
    {
        if (!_history.TryPeek(out var top) || top != type)
            _history.Push(type);
        GetUIPanel(type)?.Open();
    }
}
