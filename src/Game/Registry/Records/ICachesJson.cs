namespace Quorvane.Registry;

/// <summary>A part of the save that rarely changes and caches its JSON.</summary>
internal interface ICachesJson
{
    /// <summary>The JSON last written; null after a change.</summary>
    string? CachedJson { get; set; }
}
