using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>Writes the save with the shared settings but without line breaks: saving waits for nothing else than this text.</summary>
public static class SaveText
{
    private const int UsualLength = 1 << 18;

    public static string Write(SaveData save)
    {
        var text = new StringBuilder(UsualLength);
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = Formatting.None };
        var serializer = JsonSerializer.Create(JsonSettings.DictionarySettings);
        serializer.Formatting = Formatting.None;
        serializer.Serialize(writer, save);
        return text.ToString();
    }
}
