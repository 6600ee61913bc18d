namespace Quorvane.Backend;

/// <summary>The envelope of an encrypted document.</summary>
public class DataContainer
{
    public string? Data { get; set; }

    /// <summary>The time the document was encrypted with.</summary>
    public long Time { get; set; }
}
