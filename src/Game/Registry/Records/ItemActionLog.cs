namespace Quorvane.Registry;

/// <summary>One entry of the action log: an action and the items it changed.</summary>
public sealed class ItemActionLog
{
    /// <summary>Date and time in Korea.</summary>
    public string? Times { get; set; }

    public ActionLogType Type { get; set; }
    public ItemTrace Source { get; set; }

    /// <summary>Describes actions that change no item.</summary>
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
