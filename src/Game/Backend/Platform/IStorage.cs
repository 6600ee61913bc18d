namespace Quorvane.Backend;

/// <summary>Keeps whole files, such as backups.</summary>
public interface IStorage
{
    /// <summary>Stores a JSON text, replacing what was there; <paramref name="path"/> has the form "UserData/live/uid/...".</summary>
    Task Upload(string path, string json);
}
