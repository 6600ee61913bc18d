namespace Quorvane.Tests;

/// <summary>A rule that must hold in every frame, whoever plays.</summary>
internal interface IRule
{
    /// <summary>Called after each frame; describes what currently breaks the rule.</summary>
    IEnumerable<string> FindBreaches();
}
