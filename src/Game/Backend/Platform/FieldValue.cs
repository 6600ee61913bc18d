namespace Quorvane.Backend;

/// <summary>Values that the backend computes when writing.</summary>
public abstract record FieldValue
{
    private FieldValue()
    {
    }

    /// <summary>The backend's clock in Unix milliseconds.</summary>
    public static FieldValue ServerTime { get; } = new Now();

    /// <summary>Adds to the stored number; a missing one counts as 0.</summary>
    public static FieldValue Increment(long by) => new Sum(by);

    public sealed record Now : FieldValue;

    public sealed record Sum(long By) : FieldValue;
}
