namespace Quorvane.Core;

/// <summary>An entry to draw; a higher rate makes it likelier.</summary>
public interface IGambleData
{
    float Rate { get; }
}
