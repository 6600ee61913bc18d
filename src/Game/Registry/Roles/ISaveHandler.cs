namespace Quorvane.Registry;

/// <summary>A service that keeps records inside the save.</summary>
public interface ISaveHandler : IManager
{
    /// <summary>Gets the service's records from the save, creating missing ones.</summary>
    void InitSaveData(SaveData saveData, IStatData statData);

    /// <summary>Writes back what isn't kept in place; called before every upload.</summary>
    void SaveData(SaveData saveData, IStatData statData)
    {
    }
}

/// <summary>What the hero wears, in the short form that other players see.</summary>
public interface IStatData
{
    UserSimpleStatData GetUserSimpleStatData();
}
