namespace Quorvane.Backend;

/// <summary>The envelope of <see cref="RestoreData"/>.</summary>
public sealed class RestoreDataContainer : DataContainer
{
    public string? Pid { get; set; }
}
