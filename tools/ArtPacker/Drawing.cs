using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Engine.Graphics;
using SkiaSharp;
using Svg.Skia;

namespace Quorvane.ArtPacker;

/// <summary>One SVG file, rendered as a whole or in parts.</summary>
internal sealed class Drawing
{
    private const string RedEyes = "#FF4A3D";
    private const string Ink = "#23162E";
    private readonly XElement _root;

    public Drawing(string name, string folder, XElement root)
    {
        (Name, Folder, _root) = (name, folder, root);
        if (Numbers("viewBox") is not [0, 0, > 0 and var width, > 0 and var height])
            throw new FormatException("the drawing needs viewBox=\"0 0 width height\"");
        Size = new Vector2(width, height);
        Slice = Numbers("data-slice") is [var left, var top, var right, var bottom] ? new Insets(left, top, right, bottom) : default;
    }

    public string Name { get; }

    /// <summary>The name of its folder.</summary>
    public string Folder { get; }

    public Vector2 Size { get; }
    public Insets Slice { get; }

    /// <summary>The groups that the engine moves, and the shadow, from back to front.</summary>
    public IEnumerable<XElement> Parts => _root.Elements().Where(part => part.Attribute("data-pivot") is not null || (string?)part.Attribute("id") == "shadow");

    public bool IsFighter => _root.Elements().Any(part => part.Attribute("data-pivot") is not null);

    /// <summary>Fighters and props stand on their feet; anything else is held by its middle.</summary>
    public Vector2 Pivot => PivotOf(_root)
        ?? (IsFighter || Name.StartsWith("prop_", StringComparison.Ordinal) ? Size * Figure.CommonFeet / Figure.CommonCanvas : Size / 2);

    public string? this[string attribute] => (string?)_root.Attribute(attribute);

    public static Vector2? PivotOf(XElement element) => Numbers(element, "data-pivot") is [var x, var y] ? new Vector2(x, y) : null;

    public SKPicture Render() => Render(_root);

    /// <summary>One part alone, in its place.</summary>
    public SKPicture Render(XElement part, bool hasRedEyes = false)
    {
        var copy = new XElement(_root);
        var index = _root.Elements().ToList().IndexOf(part);
        var keptPart = copy.Elements().ElementAt(index);
        copy.Elements().Where(element => element != keptPart && element.Name.LocalName != "defs").Remove();
        if (hasRedEyes)
        {
            foreach (var fill in EyesOf(keptPart).DescendantsAndSelf().Attributes("fill").Where(fill => fill.Value != "none"))
                fill.Value = RedEyes;
        }
        return Render(copy);
    }

    public static IEnumerable<XElement> EyesOf(XElement part) => part.DescendantsAndSelf().Where(element => (string?)element.Attribute("id") == "eyes");

    public Drawing Recolored(string name, IEnumerable<(string From, string To)> colors)
    {
        var text = colors.Aggregate(_root.ToString(), (text, color) => text.Replace(color.From, color.To, StringComparison.OrdinalIgnoreCase));
        return new Drawing(name, Folder, XElement.Parse(text));
    }

    /// <summary>The same drawing with thinner or thicker outlines; strokes in other colors are shapes and stay.</summary>
    public Drawing Outlined(float factor)
    {
        var root = new XElement(_root);
        Outline(root, "", 1);
        return new Drawing(Name, Folder, root);

        void Outline(XElement element, string stroke, float width)
        {
            stroke = (string?)element.Attribute("stroke") ?? stroke;
            width = Numbers(element, "stroke-width") is [var ownWidth] ? ownWidth : width;
            element.SetAttributeValue("stroke-width", stroke == Ink ? width * factor : width);
            foreach (var child in element.Elements())
                Outline(child, stroke, width);
        }
    }

    public bool Uses(string color) => _root.ToString().Contains(color, StringComparison.OrdinalIgnoreCase);

    private static SKPicture Render(XElement root)
    {
        using var svg = new SKSvg();
        return svg.FromSvg(root.ToString()) is { } picture
            ? Copy(picture)
            : throw new FormatException("the drawing can't be rendered");
    }

    /// <summary>The picture outlives the document that it came from.</summary>
    private static SKPicture Copy(SKPicture picture)
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(picture.CullRect).DrawPicture(picture);
        return recorder.EndRecording();
    }

    private float[] Numbers(string attribute) => Numbers(_root, attribute);

    private static float[] Numbers(XElement element, string attribute) =>
        [.. ((string?)element.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
}
