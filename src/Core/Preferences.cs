namespace Quorvane.Core;

/// <summary>The settings of this installation, by key.</summary>
public static class Preferences
{
    private static PreferenceFile File => Session.State<Store>().File;

    public static bool HasKey(string key) => File.Has(key);

    public static int GetInt(string key, int fallback = 0) => File.Get(key, fallback);

    /// <summary>What <see cref="SaveSwitch"/> stored.</summary>
    public static bool IsOn(string key, bool fallback = false) => GetInt(key, fallback ? 1 : 0) == 1;

    public static string GetString(string key, string fallback = "") => File.Get(key, fallback);

    public static void SetInt(string key, int value) => File.Set(key, value);

    public static void SetString(string key, string value) => File.Set(key, value);

    /// <summary>Stores what the player switched on or off at once, so that it survives a crash.</summary>
    public static void SaveSwitch(string key, bool isOn)
    {
        SetInt(key, isOn ? 1 : 0);
        Save();
    }

    public static void DeleteKey(string key) => File.Delete(key);

    /// <summary>Writes them now instead of when the game ends.</summary>
    public static void Save() => File.Save();

    private sealed class Store : IDisposable
    {
        public PreferenceFile File { get; } = new(Session.Current.PathOf("preferences.json"));

        public void Dispose() => File.Save();
    }
}
