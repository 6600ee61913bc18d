namespace Quorvane.Ui;

public sealed partial class UIManager
{
    private readonly Dictionary<PopupType, Popup> _popups = [];
    private readonly List<Popup> _open = [];

    /// <summary>
    /// Opens a popup over all others. An uncontrolled one, such as the tutorial's, doesn't count as open and stays when all are
    /// closed. If the type is unknown, logs an error and returns null.
    /// </summary>
    public Popup? Pop(PopupType type, bool controlled = true, bool sound = true) => Open(GetPopup(type), type, controlled, sound);

    /// <summary>Fills a popup and opens it: <c>Pop&lt;PopupBuy&gt;(popup => popup.SetItem(…))</c>.</summary>
    public T Pop<T>(Action<T>? fill = null, bool controlled = true, bool sound = true) where T : Popup
    {
        var type = _screens.TypeOf<T>();
        var popup = (T)GetPopup(type)!;
        fill?.Invoke(popup);
        Open(popup, type, controlled, sound);
        return popup;
    }

    /// <summary>
    /// The same for a popup of another area, known only by its interface. If it is already open below others, it is left alone
    /// and a second one opens.
    /// </summary>
    public void Pop<T>(PopupType type, Action<T> fill) where T : class
    {
        var isBelow = IsPopupOpen(type) && GetTopPopup() != FindPopup(type);
        var popup = isBelow ? _screens.Make(type) : GetPopup(type);
        if (popup is T role)
            fill(role);
        if (isBelow)
            Pop(popup!);
        else
            Open(popup, type, controlled: true, sound: true);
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
        Show(popup, popup.Name, controlled: true, sound: true);
    }

    /// <summary>The popup, open or not. If the type is unknown, logs an error and returns null.</summary>
    public Popup? GetPopup(PopupType type)
    {
        if (_popups.TryGetValue(type, out var popup))
            return popup;
        if (_screens.Make(type) is not { } made)
        {
            Log.Error($"[Screens] There is no {type}.");
            return null;
        }
        Root.Add(made);
        return _popups[type] = made;
    }

    /// <summary>The popup if it was ever opened.</summary>
    public Popup? FindPopup(PopupType type) => _popups.GetValueOrDefault(type);

    public bool IsPopupOpen(PopupType type) => FindPopup(type) is { } popup && _open.Contains(popup);

    public Popup? GetTopPopup() => _open.Count > 0 ? _open[^1] : null;

    public int GetPopupCount() => _open.Count;

    /// <summary>Whether a popup or a pending request covers the panel.</summary>
    public bool IsPanelCovered => _open.Count > 0 || _requests > 0;

    /// <summary>Whether a popup has yet to reveal what the player already owns.</summary>
    public bool HidesGains => _open.Exists(static popup => popup.HidesGains);

    public void ClosePopup(Popup popup, bool sound = true)
    {
        _open.Remove(popup);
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
    public void Raise(Popup popup)
    {
        if (!_open.Remove(popup))
            return;
        _open.Add(popup);
        // Setting the order also moves it to the top of its layer.
        popup.Order = popup.Layer;
    }

    /// <summary>Closes all open popups. One that opens in response, such as a reward, stays.</summary>
    public void CloseAllPopup()
    {
        foreach (var popup in _open.ToArray().Reverse())
            ClosePopup(popup);
    }

    private Popup? Open(Popup? popup, PopupType type, bool controlled, bool sound)
    {
        if (popup is not null)
            Show(popup, type.ToString(), controlled, sound);
        return popup;
    }

    private void Show(Popup popup, string name, bool controlled, bool sound)
    {
        _open.Remove(popup);
        if (controlled)
            _open.Add(popup);
        PlaceToasts();
        // Setting the order also moves it to the top of its layer.
        popup.Order = popup.Layer;
        popup.Open();
        Log.Info("[PopUp] list " + string.Join(",", _open.Select(static open => open.Name)));
        EventTracker.UIOpen(name);
        if (sound)
            SFXManager.Instance.PlaySound(SFXType.popup_open);
    }
}
