namespace Quorvane.Ui;

public sealed partial class UIManager
{
    private readonly Dictionary<PopupType, Popup> _popups = [];
    private readonly List<Popup> _openPopups = [];

    /// <summary>
    /// Opens a popup over all others. An uncontrolled one, such as the tutorial's, doesn't count as open and stays when all are
    /// closed. If the type is unknown, logs an error and returns null.
    /// </summary>
    public Popup? Pop(PopupType type, bool controlled = true, bool sound = true)
    {
        var popup = GetPopup(type);
        if (popup is not null)
            Show(popup, type.ToString(), controlled, sound);
        return popup;
    }

    /// <summary>Fills a popup and opens it: <c>Pop&lt;PopupBuy&gt;(popup => popup.SetItem(…))</c>.</summary>
    public T Pop<T>(Action<T>? fill = null) where T : Popup
    {
        var type = _screens.TypeOf<T>();
        fill?.Invoke((T)GetPopup(type)!);
        return (T)Pop(type)!;
    }

    /// <summary>
    /// The same for a popup of another area, known only by its interface. If it is already open below others, it is left alone
    /// and a second one opens.
    /// </summary>
    public void Pop<T>(PopupType type, Action<T> fill) where T : class
    {
        var isBelow = IsPopupOpen(type) && GetTopPopup() != FindPopup(type);
        var popup = isBelow ? _screens.Make(type) : GetPopup(type);
        if (popup is T typedPopup)
            fill(typedPopup);
        if (isBelow)
            Pop(popup!);
        else if (popup is not null)
            Show(popup, type.ToString());
    }

    /// <summary>Opens a popup that is used only once.</summary>
    public void Pop(Popup popup)
    {
        Root.Add(popup);
        popup.Hidden += () =>
        {
            if (!popup.IsVisible)
                Root.Remove(popup);
        };
        Show(popup, popup.Name);
    }

    /// <summary>The popup, open or not. If the type is unknown, logs an error and returns null.</summary>
    public Popup? GetPopup(PopupType type)
    {
        if (_popups.TryGetValue(type, out var popup))
            return popup;
        if (_screens.Make(type) is not { } created)
        {
            Log.Error($"[Screens] There is no {type}.");
            return null;
        }
        Root.Add(created);
        return _popups[type] = created;
    }

    /// <summary>The popup if it was ever opened.</summary>
    public Popup? FindPopup(PopupType type) => _popups.GetValueOrDefault(type);

    public bool IsPopupOpen(PopupType type) => FindPopup(type) is { } popup && _openPopups.Contains(popup);

    public Popup? GetTopPopup() => _openPopups.Count > 0 ? _openPopups[^1] : null;

    public int GetPopupCount() => _openPopups.Count;

    /// <summary>Whether a popup or a pending request covers the panel.</summary>
    public bool IsPanelCovered => _openPopups.Count > 0 || _pendingRequests > 0;

    /// <summary>Whether a popup has yet to reveal what the player already owns.</summary>
    public bool HidesGains => _openPopups.Exists(static popup => popup.HidesGains);

    public void ClosePopup(Popup popup, bool sound = true)
    {
        _openPopups.Remove(popup);
        if (!popup.IsOpen)
            return;
        // In the lobby, moving them back would cover a shop's goods.
        if (!GetTopPanel().IsMainPanel())
            PlaceToasts();
        popup.Hide();
        if (sound)
            SFXManager.Instance.PlaySound(SFXType.popup_close);
    }

    /// <summary>Brings an open popup to the front.</summary>
    public void BringToFront(Popup popup)
    {
        if (!_openPopups.Remove(popup))
            return;
        _openPopups.Add(popup);
        // Setting the order also moves it to the top of its layer.
        popup.Order = popup.Layer;
    }

    /// <summary>Closes all open popups. One that opens in response, such as a reward, stays.</summary>
    public void CloseAllPopup()
    {
        foreach (var popup in _openPopups.ToArray().Reverse())
            ClosePopup(popup);
    }

    private void Show(Popup popup, string name, bool controlled = true, bool sound = true)
    {
        _openPopups.Remove(popup);
        if (controlled)
            _openPopups.Add(popup);
        PlaceToasts();
        // Setting the order also moves it to the top of its layer.
        popup.Order = popup.Layer;
        popup.Open();
        Log.Info("[PopUp] list " + string.Join(",", _openPopups.Select(static popup => popup.Name)));
        EventTracker.UIOpen(name);
        if (sound)
            SFXManager.Instance.PlaySound(SFXType.popup_open);
    }
}
