using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Small settings by key, kept in one file; without a path they last as long as the object.</summary>
public sealed class PreferenceFile
{
    private string? _path;
    private readonly Dictionary<string, string> _values;
    private readonly HashSet<string> _changed = [];

    public PreferenceFile(string? path = null)
    {
        _path = path;
        _values = Read();
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string Get(string key, string fallback) => _values.GetValueOrDefault(key, fallback);

    public int Get(string key, int fallback) =>
        int.TryParse(Get(key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void Set(string key, IConvertible value)
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        if (!_values.TryGetValue(key, out var old) || old != text)
            _changed.Add(key);
        _values[key] = text;
    }

    public void Delete(string key)
    {
        if (_values.Remove(key))
            _changed.Add(key);
    }

    /// <summary>
    /// Writes what has changed; the rest stays as another copy of the game may have left it. What can't be written now is
    /// kept for the next time.
    /// </summary>
    public void Save()
    {
        if (_changed.Count == 0 || _path is not { } path)
            return;
        foreach (var (key, value) in Read().Where(kept => !_changed.Contains(kept.Key)))
            _values[key] = value;
        // A file that is only busy now can be written later.
        _path = path;
        try
        {
            AtomicFile.Write(_path, JsonConvert.SerializeObject(_values, Formatting.Indented));
            _changed.Clear();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[File] {Path.GetFileName(_path)} can't be written: {exception.Message}");
        }
    }

    private Dictionary<string, string> Read()
    {
        if (!File.Exists(_path))
            return [];
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(_path)) ?? [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            if (!AtomicFile.SetAside(_path, exception.Message))
                _path = null;
            return [];
        }
    }
}
