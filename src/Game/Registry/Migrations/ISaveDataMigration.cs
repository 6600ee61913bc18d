namespace Quorvane.Registry;

/// <summary>Upgrades a save from one data version to a later one.</summary>
public abstract class ISaveDataMigration(int current, int next)
{
    public int Current => current;
    public int Next => next;

    public abstract void Migration(SaveData saveData);
}
