namespace Quorvane.Tests;

/// <summary>What must hold in every frame, whoever plays.</summary>
internal interface IRule
{
    /// <summary>Called after each frame; names what breaks the rule now.</summary>
    IEnumerable<string> FindBreaches();
}
