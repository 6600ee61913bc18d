using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small settings by key, kept in one file; without a path they last as long as the object.</summary>
public sealed class PreferenceFile
{
    private readonly string? _path;
    private readonly Dictionary<string, string> _values;
    private readonly HashSet<string> _changedKeys = [];

    public PreferenceFile(string? path)
    {
        // Never overwrite a file that can't be read or set aside.
        _path = TryRead(path, out _values) ? path : null;
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string Get(string key, string fallback) => _values.GetValueOrDefault(key) ?? fallback;

    public int Get(string key, int fallback) =>
        int.TryParse(Get(key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void Set(string key, IConvertible value)
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        if (!_values.TryGetValue(key, out var oldText) || oldText != text)
            _changedKeys.Add(key);
        _values[key] = text;
    }

    public void Delete(string key)
    {
        if (_values.Remove(key))
            _changedKeys.Add(key);
    }

    /// <summary>Writes only what has changed, as another copy of the game may have changed the rest. If that fails, the next save tries again.</summary>
    public void Save()
    {
        if (_changedKeys.Count == 0 || _path is null)
            return;
        TryRead(_path, out var stored);
        foreach (var (key, value) in stored.Where(entry => !_changedKeys.Contains(entry.Key)))
            _values[key] = value;
        try
        {
            AtomicFile.Write(_path, JsonConvert.SerializeObject(_values, Formatting.Indented));
            _changedKeys.Clear();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[File] {Path.GetFileName(_path)} can't be written: {exception.Message}");
        }
    }

    /// <summary>False if an unreadable file has to stay in place.</summary>
    private static bool TryRead(string? path, out Dictionary<string, string> values)
    {
        values = [];
        if (!File.Exists(path))
            return true;
        try
        {
            values = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(path)) ?? [];
            return true;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            return AtomicFile.SetAside(path, exception.Message);
        }
    }
}
