using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Quorvane.Core;
using SkiaSharp;

namespace Quorvane.ArtPacker;

/// <summary>
/// All drawings of a folder. A drawing may use any material of materials.svg without defining it, or just repeat another one in
/// other materials: <c>&lt;svg data-like="Monster_Footman" data-swap="brick=plum iron=steel"/&gt;</c>.
/// </summary>
internal sealed partial class Library
{
    private static readonly (string Name, string Deep, string Main, string Hot)[] Elements =
    [
        .. from element in Enum.GetValues<SkillAttribute>()
           where element != SkillAttribute.None
           let colors = ElementColors.Of(element)
           select (element.ToString(), TextOf(colors.Deep), TextOf(colors.Main), TextOf(colors.Hot)),
    ];

    private readonly Dictionary<string, string> _files;
    private readonly Dictionary<string, XElement> _materials;

    public Library(string folder)
    {
        _files = [];
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(file) == "materials.svg")
                continue;
            if (!_files.TryAdd(Path.GetFileNameWithoutExtension(file), file))
                Report(file, $"another drawing has the same name: {_files[Path.GetFileNameWithoutExtension(file)]}");
        }
        var materialsPath = Path.Combine(folder, "materials.svg");
        _materials = File.Exists(materialsPath)
            ? XElement.Load(materialsPath).Descendants().Where(IsGradient).ToDictionary(gradient => (string)gradient.Attribute("id")!)
            : [];
    }

    public bool HasErrors { get; private set; }

    /// <summary>Processes the drawings in parallel; a broken one is reported with its file and left out.</summary>
    public IEnumerable<T> Select<T>(Func<Drawing, T> work) =>
        _files.AsParallel().AsOrdered().SelectMany(file =>
        {
            try { return VariantsOf(file.Key).Select(work).ToList(); }
            catch (Exception exception) when (exception is XmlException or FormatException or KeyNotFoundException or InvalidOperationException or IOException)
            {
                Report(file.Value, exception.Message, (exception as XmlException)?.LineNumber ?? 1);
                return [];
            }
        });

    /// <summary>Effects are drawn as fire, and recolored for other elements.</summary>
    private IEnumerable<Drawing> VariantsOf(string name)
    {
        var drawing = Open(name);
        yield return drawing;
        var fire = Elements[0];
        if (drawing.Folder != "fx" || !drawing.Uses(fire.Main) || name.EndsWith("_" + fire.Name, StringComparison.Ordinal))
            yield break;
        foreach (var (element, deep, main, hot) in Elements)
        {
            if (!_files.ContainsKey($"{name}_{element}"))
                yield return drawing.Recolored($"{name}_{element}", [(fire.Deep, deep), (fire.Main, main), (fire.Hot, hot)]);
        }
    }

    private Drawing Open(string name)
    {
        var file = _files.TryGetValue(name, out var path) ? path : throw new KeyNotFoundException($"there is no drawing \"{name}\"");
        var root = XElement.Load(file);
        var folder = Path.GetFileName(Path.GetDirectoryName(file))!;
        if ((string?)root.Attribute("data-like") is not { } originalName)
            return new Drawing(name, folder, WithMaterials(root));
        var original = XElement.Load(_files.TryGetValue(originalName, out var originalFile)
            ? originalFile
            : throw new KeyNotFoundException($"data-like names an unknown drawing: \"{originalName}\""));
        original.Elements().Where(element => element.Name.LocalName == "defs").Elements()
            .Where(gradient => _materials.ContainsKey((string?)gradient.Attribute("id") ?? "")).Remove();
        var text = original.ToString();
        foreach (var swap in ((string?)root.Attribute("data-swap") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            text = Swap(text, swap.Split('='));
        return new Drawing(name, folder, WithMaterials(XElement.Parse(text.Replace("url(#=", "url(#"))));
    }

    /// <summary>Replaces one material, or one plain color, with another; "=" keeps a later swap from changing it back.</summary>
    private string Swap(string text, string[] pair)
    {
        if (pair is not [var from, var to])
            throw new FormatException("data-swap needs pairs such as \"brick=plum\"");
        if (from.StartsWith('#'))
            return text.Replace(from, to, StringComparison.OrdinalIgnoreCase);
        if (!_materials.ContainsKey(to + "R"))
            throw new FormatException($"there is no material \"{to}\"");
        return text.Replace($"url(#{from}R)", $"url(#={to}R)").Replace($"url(#{from}F)", $"url(#={to}F)");
    }

    private XElement WithMaterials(XElement root)
    {
        var defined = root.Descendants().Attributes("id").Select(id => id.Value).ToHashSet();
        var missing = Reference().Matches(root.ToString()).Select(match => match.Groups[1].Value).Distinct().Where(id => !defined.Contains(id)).ToList();
        if (missing.Find(id => !_materials.ContainsKey(id)) is { } unknown)
            throw new FormatException($"\"{unknown}\" is neither defined nor a material");
        if (missing.Count > 0)
            root.AddFirst(new XElement(root.Name.Namespace + "defs", missing.Select(id => _materials[id])));
        return root;
    }

    private void Report(string file, string message, int line = 1)
    {
        HasErrors = true;
        // The format in which build tools recognize errors.
        Console.Error.WriteLine($"{file}({line}): error ART1: {message}");
    }

    /// <summary>As written in SVG.</summary>
    private static string TextOf(SKColor color) => $"#{(uint)color & 0xFFFFFF:X6}";

    private static bool IsGradient(XElement element) => element.Name.LocalName.EndsWith("Gradient", StringComparison.Ordinal);

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Reference();
}
