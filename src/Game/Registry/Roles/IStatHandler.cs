namespace Quorvane.Registry;

/// <summary>A service that adds to the hero's stats.</summary>
public interface IStatHandler : IManager
{
    /// <summary>Writes the service's stats for that player to its own members of the record.</summary>
    void CalcStat(UserStatSourceData source, ContentStat contentStat);

    /// <summary>Lower comes first.</summary>
    int StatCalcOrder() => 100;
}
