namespace Quorvane.Registry;

/// <summary>One action and the items that it changed, as it is sent to analytics.</summary>
public sealed class ItemActionLog
{
    /// <summary>Date and time in Korea.</summary>
    public string? Times { get; set; }

    public ActionLogType Type { get; set; }
    public ItemTrace Source { get; set; }

    /// <summary>A word on actions that change no item.</summary>
    public string? Text { get; set; }

    public List<ItemActionLogDetail> Details { get; set; } = [];
}

/// <summary>One item of an action.</summary>
public sealed class ItemActionLogDetail
{
    public ActionLogDetailType Type { get; set; }

    /// <summary>The item's name, "#" and its key.</summary>
    public string? name { get; set; }

    public BigInteger Quantity { get; set; }
}
