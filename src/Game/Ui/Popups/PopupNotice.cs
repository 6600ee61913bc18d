namespace Quorvane.Ui;

/// <summary>A message with one answer or two.</summary>
public sealed class PopupNotice : Popup
{
    private Func<string> _title = static () => "";
    private Func<string> _message = static () => "";
    private Answer _ok;
    private Answer? _cancel;
    private bool _canDismiss;
    private bool _isDangerous;
    private IReadOnlyList<ItemBase> _goods = [];

    protected override bool ClosesOutside => _canDismiss;

    /// <summary>Answers without a label say "confirm" or "cancel".</summary>
    /// <param name="goods">What the player gets if he agrees.</param>
    /// <param name="canDismiss">Whether the player may close it without an answer.</param>
    /// <param name="isDangerous">Whether something is lost for good if he agrees. Then the other answer stands out.</param>
    public void SetData(string title, string message, Action? ok = null, Action? cancel = null, string? okLabel = null,
        string? cancelLabel = null, bool canDismiss = false, IReadOnlyList<ItemBase>? goods = null, bool isDangerous = false)
    {
        (_goods, _isDangerous) = (goods ?? [], isDangerous);
        (_title, _message, _canDismiss) = (() => title, () => message, canDismiss);
        _ok = new Answer(okLabel, ok);
        _cancel = cancel is null && cancelLabel is null ? null : new Answer(cancelLabel, cancel);
    }

    protected override Node Build() => Frame(() => _title(),
        ItemRow(() => _goods, 124).Spaced(22).Along(Align.Middle).ShownWhile(() => _goods.Count > 0),
        Paragraph("txtDescription", () => _message()).Mid().Wide(780),
        Row(
            Button("btnCancel", () => Choose(_cancel!.Value), () => _cancel?.Label ?? Lang.K.main_cancel)
                .PrimaryWhile(() => _isDangerous, ButtonKind.Secondary).As(KeyRole.Back).Guarded().Wide(360).ShownWhile(() => _cancel is not null),
            Button("btnOk", () => Choose(_ok), () => _ok.Label ?? Lang.K.main_confirm)
                .PrimaryWhile(() => !_isDangerous, ButtonKind.Danger).As(KeyRole.Back).Guarded().Wide(360)).Spaced(24),
        CloseButton(Close).ShownWhile(() => _canDismiss));

    /// <summary>Closes first, so that the action can open the next notice.</summary>
    private void Choose(Answer answer)
    {
        Close();
        answer.Action?.Invoke();
    }

    private readonly record struct Answer(string? Label, Action? Action);
}
