using SkiaSharp;

namespace Quorvane.Ui;

public sealed partial class UIManager : INotices
{
    private const int MaxToasts = 4;

    /// <summary>From the top of the lobby.</summary>
    private const float LobbyToastTop = 560;

    /// <summary>Below the hero's feet; his enemies are above him.</summary>
    private const float BattleToastTop = 1230;

    /// <summary>From the bottom of the screen, where no popup reaches, or from a battle's market.</summary>
    private const float ToastMargin = 24;

    private readonly Node _toasts = Column().Spaced(12).Named("ToastArea").Ordered(Layers.Toasts);
    private PopupLoading? _loading;
    private PopupBattlePower? _powerPopup;
    private PopupNotice? _unsavedNotice;
    private int _pendingRequests;

    /// <summary>Shows a short message that disappears by itself. A repeated one replaces the first.</summary>
    /// <param name="subject">A message also replaces an earlier one on the same subject.</param>
    public void PopToastMessage(string message, SKColor? color = null, string subject = "", Node? picture = null)
    {
        if (_tree is null)
            return;
        if (subject.Length == 0)
            subject = message;
        if (_toasts.Children.OfType<ToastMessage>().FirstOrDefault(toast => toast.Subject == subject) is { } earlier)
            _toasts.Remove(earlier);
        while (_toasts.Children.Count >= MaxToasts)
            _toasts.Remove(_toasts.Children[0]);
        PlaceToasts();
        _toasts.Add(new ToastMessage(message, subject, color ?? Palette.Cream, picture));
    }

    /// <summary>Puts a text on the clipboard, and says so.</summary>
    public void Copy(string text)
    {
        if (_tree?.Device is not { } device)
            return;
        device.Clipboard = text;
        PopToastMessage(Lang.K.main_complete_copy);
    }

    /// <summary>Keeps messages, including those already shown, off popups and a battle's market.</summary>
    private void PlaceToasts()
    {
        if (GetPopupCount() > 0)
            _toasts.Pinned(0.5f, 1, 0, ToastMargin);
        else if (Root.FindShown("coinMarket") is { } market)
            _toasts.Pinned(0.5f, 1, 0, Camera.Canvas.Y - market.RectOnCanvas().Top + ToastMargin);
        else
            _toasts.Pinned(0.5f, 0, 0, GetTopPanel().IsMainPanel() ? LobbyToastTop : BattleToastTop);
    }

    /// <summary>Covers the screen until a request ends. If it fails, tells the player and returns the default.</summary>
    public async Task<T?> Load<T>(Func<Task<T>> request)
    {
        PopLoading();
        var loading = _loading;
        try
        {
            return await request();
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] A request failed: {exception}");
            PopToastMessage(Lang.K.main_landing_networkdis_title);
            return default;
        }
        finally
        {
            // The next scene has a cover of its own.
            if (_loading == loading)
                CloseLoading();
        }
    }

    /// <summary>Covers the screen while at least one request is pending; each call needs a <see cref="CloseLoading"/>.</summary>
    internal void PopLoading()
    {
        if (_loading is null)
            Root.Add(_loading = new PopupLoading { Order = Layers.Loading });
        if (!_loading.IsOpen)
            _loading.Open();
        _pendingRequests++;
    }

    internal void CloseLoading()
    {
        _pendingRequests = Math.Max(0, _pendingRequests - 1);
        if (_pendingRequests == 0)
            _loading?.Hide();
    }

    /// <summary>Shows what the player has just received. The popup owns the items from then on.</summary>
    public void PopGetReward(ItemBase reward) => Pop<PopupGetReward>(popup => popup.SetRewardData([reward]));

    public void PopGetReward(IReadOnlyList<ItemBase> rewards, Func<string>? occasion = null)
    {
        Pop<PopupGetReward>(popup => popup.SetRewardData(rewards, occasion));
        SFXManager.Instance.PlaySound(SFXType.OpenGetReward);
    }

    /// <summary>Offers an item for a currency, up to a limit if there is one. A buy action gets the quantity, and must spend and grant itself.</summary>
    public void PopBuy(ItemBase item, Purse purse, BigInteger price, BigInteger? limit = null, Action<BigInteger>? buy = null,
        Func<string>? description = null, Func<string>? buyLabel = null) =>
        Pop<PopupBuy>(popup => popup.SetItem(item, purse, price, limit, buy, description, buyLabel));

    public void ShowItemDetailInfo(ItemBase item) => Pop<PopupItemDetailInfo>(popup => popup.SetData(item));

    /// <summary>Counts the hero's power up or down to its new value.</summary>
    public void PopChangeBattlePower(BigNumber before, BigNumber after)
    {
        if (_tree is null || before.ToBigInt(isRound: true) == after.ToBigInt(isRound: true))
            return;
        if (_powerPopup is null)
            Root.Add(_powerPopup = new PopupBattlePower().Ordered(Layers.Toasts));
        _powerPopup.SetPower(before, after);
    }

    /// <summary>Makes icons fly from a place on the canvas to their counter.</summary>
    public void ShowGetCurrencyAnimation(string icon, SKRect from, Node target, int count, bool isSpread = true,
        int layer = Layers.Flights, Action? onLanded = null, Action? onFinished = null)
    {
        if (target.IsShown && count > 0)
            Root.Add(new CurrencyFlight(icon, from, target, count, isSpread, layer, onLanded, onFinished));
    }

    void INotices.Toast(string text, string subject) => PopToastMessage(text, subject: subject);

    /// <summary>Opens its own notice, as the shared one may be waiting for an answer.</summary>
    void INotices.ShowUnsaved()
    {
        if (_unsavedNotice is { IsOpen: true })
            return;
        _unsavedNotice = new PopupNotice();
        _unsavedNotice.SetData(Lang.K.main_notice, Lang.K.main_save_failed_text);
        Pop(_unsavedNotice);
    }

    void INotices.ShowShortage(Purse currency, BigInteger needed)
    {
        SFXManager.Instance.PlaySound(SFXType.Refused);
        if (currency.Sources.Count > 0 || currency.RefillText is not null)
            Pop<IPopupLackCurrency>(PopupType.Popup_LackCurrency, popup => popup.SetData(currency, needed));
        else
            PopToastMessage(Lang.K.main_not_enough_of(currency.Name));
    }

    void INotices.ShowRewards(IReadOnlyList<ItemBase> items) => PopGetReward(items);

    void INotices.Offer(ItemBase item, Purse purse, BigInteger price, BigInteger limit, Action<BigInteger> buy) => PopBuy(item, purse, price, limit, buy);

    void INotices.Ask(string title, string text, Action? onConfirmed, string? confirmLabel, IReadOnlyList<ItemBase>? goods) =>
        Pop<PopupNotice>(notice => notice.SetData(
            title, text, onConfirmed, canDismiss: onConfirmed is null, okLabel: confirmLabel,
            cancelLabel: onConfirmed is null ? null : Lang.K.main_cancel, goods: goods));

    void INotices.ShowPowerChange(BigNumber before, BigNumber after) => PopChangeBattlePower(before, after);
}
