namespace Quorvane.Registry;

/// <summary>Brings a save from one version of its data to a later one.</summary>
public abstract class ISaveDataMigration(int current, int next)
{
    public int Current => current;
    public int Next => next;

    public abstract void Migration(SaveData saveData);
}
