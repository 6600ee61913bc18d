namespace Quorvane.Core;

/// <summary>Something that can be drawn, the likelier the higher its rate.</summary>
public interface IGambleData
{
    float Rate { get; }
}
