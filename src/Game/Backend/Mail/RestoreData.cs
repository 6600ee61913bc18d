namespace Quorvane.Backend;

/// <summary>A purchase that is granted again.</summary>
public sealed class RestoreData
{
    public string? Key { get; set; }
    public string? Receiver { get; set; }
    public string? Pid { get; set; }
    public bool IsReceived { get; set; }
    public long ReceivedTime { get; set; }
    public long Time { get; set; }
    public string? Sender { get; set; }
}
