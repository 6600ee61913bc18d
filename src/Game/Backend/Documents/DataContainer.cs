namespace Quorvane.Backend;

/// <summary>The envelope of an enciphered document.</summary>
public class DataContainer
{
    public string? Data { get; set; }

    /// <summary>The time that the document was enciphered with.</summary>
    public long Time { get; set; }
}
