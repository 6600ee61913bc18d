using System.Numerics;
using System.Xml.Linq;
using Engine.Graphics;
using SkiaSharp;

namespace Quorvane.ArtPacker;

/// <summary>Cuts a fighter into its parts, and bakes the poses it shows in a crowd.</summary>
internal sealed class Fighter
{
    private const float BakedDensity = 0.52f;
    private const float SilhouetteBorder = 4;

    private readonly List<(XElement Element, Picture Picture, Picture? RedEyed)> _partPictures = [];

    public Fighter(Drawing drawing)
    {
        Drawing = drawing;
        var parts = drawing.Parts.ToList();
        var names = parts.ConvertAll(part => (string?)part.Attribute("id") ?? throw new FormatException("a part has no id"));
        var pictures = parts.ConvertAll(part => drawing.Render(part));
        var density = drawing.Folder == "characters" ? 1.25f : 0.65f;
        for (var i = 0; i < parts.Count; i++)
        {
            var redEyed = Drawing.EyesOf(parts[i]).Any() ? drawing.Render(parts[i], hasRedEyes: true) : null;
            _partPictures.Add((parts[i], DrawTrimmed(pictures[i], density), redEyed is null ? null : DrawTrimmed(redEyed, density)));
        }
        // The rig needs no pixels to work out where the parts go.
        Rig = new Figure(drawing.Name, drawing.Size, [.. parts.Select((part, i) => new FigurePart(
            names[i], KindOf(names[i]), ParentOf(part, names), Drawing.PivotOf(part) ?? default, null!))]);
        Attack = drawing["data-attack"] is { } attack
            ? Enum.Parse<Motion>(attack, ignoreCase: true)
            : parts.Exists(part => (string?)part.Attribute("id") == "weapon" && (string?)part.Attribute("data-parent") == "arm_back") ? Motion.Shoot
            : Motion.Strike;
        if (drawing.Folder == "monsters" && drawing.Size.X <= Figure.CommonCanvas)
            Bake(pictures);
        pictures.ForEach(picture => picture.Dispose());
    }

    public Drawing Drawing { get; }
    public Figure Rig { get; }
    public Motion Attack { get; }
    public Dictionary<Motion, Picture[]> Baked { get; } = [];
    public Dictionary<Motion, Picture[]> Silhouettes { get; } = [];

    /// <summary>Everything a crowd is drawn with shares its pages; the parts of the few fighters shown in detail are on others.</summary>
    public IEnumerable<(string Group, Picture Picture)> Pictures =>
        Baked.Values.Concat(Silhouettes.Values).SelectMany(poses => poses).Select(pose => ("crowd", pose))
            .Concat(_partPictures.Select((part, i) => (Baked.Count > 0 && Rig.Parts[i].Kind == PartKind.Shadow ? "crowd" : "figures", part.Picture)))
            .Concat(_partPictures.Where(part => part.RedEyed is not null).Select(part => ("figures", part.RedEyed!)));

    public AtlasIndex.Figure ToIndex(Func<string, Picture, Vector2, AtlasIndex.Entry> entryOf) => new(
        Drawing.Name, Drawing.Size, Attack,
        [.. Rig.Parts.Select((part, i) => new AtlasIndex.Part(
            part.Name, part.Kind, part.Parent, part.Pivot,
            entryOf(part.Name, _partPictures[i].Picture, Vector2.Zero),
            _partPictures[i].RedEyed is { } redEyed ? entryOf(part.Name, redEyed, Vector2.Zero) : null))],
        [.. Baked.Select(poses => new AtlasIndex.BakedMotion(poses.Key, ToEntries(poses.Value, entryOf), ToEntries(Silhouettes[poses.Key], entryOf)))]);

    private AtlasIndex.Entry[] ToEntries(Picture[] poses, Func<string, Picture, Vector2, AtlasIndex.Entry> entryOf) =>
        Array.ConvertAll(poses, pose => entryOf(Drawing.Name, pose, Rig.Feet));

    private Picture DrawTrimmed(SKPicture picture, float density) =>
        Picture.Draw(Drawing.Size, density, 0.1f, canvas => canvas.DrawPicture(picture)).Trimmed();

    private void Bake(List<SKPicture> pictures)
    {
        foreach (var (motion, count) in (ReadOnlySpan<(Motion, int)>)[(Motion.Idle, 1), (Motion.Walk, 6), (Attack, Attack == Motion.Strike ? 7 : 4)])
        {
            var seconds = Motions.Length(motion) / count;
            Baked[motion] = [.. Enumerable.Range(0, count).Select(step => Pose(pictures, motion, count == 1 ? 0 : (step + 0.5f) * seconds))];
            Silhouettes[motion] = Array.ConvertAll(Baked[motion], pose => pose.Silhouette(SilhouetteBorder));
        }
    }

    private Picture Pose(List<SKPicture> pictures, Motion motion, float seconds)
    {
        var matrices = new Matrix3x2[pictures.Count];
        Rig.Pose(motion, seconds, matrices);
        return Picture.Draw(Drawing.Size, BakedDensity, 0.5f, canvas =>
        {
            for (var i = 0; i < pictures.Count; i++)
            {
                if (Rig.Parts[i].Kind == PartKind.Shadow)
                    continue;
                var matrix = matrices[i];
                canvas.Save();
                canvas.Concat(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
                canvas.DrawPicture(pictures[i]);
                canvas.Restore();
            }
        }).Trimmed();
    }

    private static int ParentOf(XElement part, List<string> names)
    {
        if ((string?)part.Attribute("data-parent") is not { } parent)
            return -1;
        var index = names.IndexOf(parent);
        return index >= 0 ? index : throw new FormatException($"data-parent names an unknown part: \"{parent}\"");
    }

    private static PartKind KindOf(string name) => name switch
    {
        "shadow" => PartKind.Shadow,
        "cape" or "quiver" or "scarf" => PartKind.Cape,
        "arm_back" => PartKind.ArmBack,
        "leg_back" => PartKind.LegBack,
        "leg_front" => PartKind.LegFront,
        "body" => PartKind.Body,
        "weapon" => PartKind.Weapon,
        "arm_front" => PartKind.ArmFront,
        "head" => PartKind.Head,
        "gaze" => PartKind.Gaze,
        _ => PartKind.Other,
    };
}
