namespace Quorvane.Registry;

/// <summary>A part of the save that seldom changes, and knows when it does.</summary>
internal interface IKeepsText
{
    /// <summary>How a save wrote it last; null as soon as something has changed.</summary>
    string? Written { get; set; }
}
