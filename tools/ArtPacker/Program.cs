using Engine.Graphics;
using Quorvane.ArtPacker;
using Quorvane.Tools;

// For the drawings in large.txt, which some popups show many times larger than usual.
// At that size, normal outlines would be as thick as a finger.
const float LargeDensity = 2;
const float LargeOutline = 0.6f;

if (args is not [var source, var target])
{
    Console.Error.WriteLine("usage: ArtPacker FOLDER-OF-DRAWINGS FOLDER-FOR-PAGES");
    return 2;
}
using var fileLock = await FileLock.Acquire(Path.Combine(target, "packing.lock"));
return Pack(source, target);

static int Pack(string source, string target)
{
    var library = new Library(source);
    var (largeNames, iconNames) = (NamesIn("large.txt").ToHashSet(), NamesIn("icon.txt"));
    var drawings = library.Select(drawing => (
        Drawing: drawing,
        Picture: Draw(drawing, DensityOf(drawing)),
        Large: largeNames.Contains(drawing.Name) ? Draw(drawing.Outlined(LargeOutline), LargeDensity) : null,
        Fighter: drawing.IsFighter ? new Fighter(drawing) : null)).ToList();
    if (library.HasErrors)
        return 1;

    var index = new AtlasIndex();
    var pages = new PageWriter(index, target);
    var fighters = drawings.Where(row => row.Fighter is not null).Select(row => row.Fighter!).ToList();
    foreach (var row in drawings)
    {
        pages.Add(GroupOf(row.Drawing), row.Picture);
        if (row.Large is not null)
            pages.Add("large", row.Large);
    }
    foreach (var (group, picture) in fighters.SelectMany(fighter => fighter.Pictures))
        pages.Add(group, picture);
    pages.WriteAll();
    index.Sprites.AddRange(drawings.Select(row => pages.EntryOf(row.Drawing.Name, row.Picture, row.Drawing.Pivot, row.Drawing.Slice)));
    index.Sprites.AddRange(drawings.Where(row => row.Large is not null)
        .Select(row => pages.EntryOf(row.Drawing.Name + AtlasIndex.LargeSuffix, row.Large!, row.Drawing.Pivot)));
    index.Figures.AddRange(fighters.Select(fighter => fighter.ToIndex((name, picture, pivot) => pages.EntryOf(name, picture, pivot))));

    var indexPath = Path.Combine(target, AtlasIndex.FileName);
    index.Write(indexPath + ".new");
    File.Move(indexPath + ".new", indexPath, overwrite: true);
    RemoveOldPages(index, target);
    Icon.Write(Path.Combine(target, "Quorvane.ico"), Array.ConvertAll(iconNames, name => drawings.Find(row => row.Drawing.Name == name).Drawing));
    Console.WriteLine($"Packed {drawings.Count} drawings and {fighters.Count} fighters onto {index.Pages.Count} pages.");
    return 0;

    string[] NamesIn(string list) => File.Exists(Path.Combine(source, list)) ? File.ReadAllLines(Path.Combine(source, list)) : [];
}

static Picture Draw(Drawing drawing, float density)
{
    using var picture = drawing.Render();
    var whole = Picture.Draw(drawing.Size, density, 0, canvas => canvas.DrawPicture(picture));
    // Hundreds of effects fly at once, and every pixel costs time, even a clear one.
    return drawing.Folder == "fx" ? whole.Trimmed() : whole;
}

// Only frames are shown as large as they are drawn. Bosses have a larger canvas, but no larger portraits.
static float DensityOf(Drawing drawing) =>
    drawing.IsFighter ? 0.75f * Math.Min(1, Figure.CommonCanvas / drawing.Size.X)
    : drawing.Folder == "ui" || drawing.Name.StartsWith("ground_", StringComparison.Ordinal) ? 1
    : 0.75f;

// Tiles need a page of their own to repeat. The field and the screens have theirs, to be drawn in few calls.
// New players see no treasures for a long time, and battles show no banners or player portraits: unseen pages cost nothing.
static string GroupOf(Drawing drawing) =>
    drawing.Name.StartsWith("ground_", StringComparison.Ordinal) ? drawing.Name + "-"
    : drawing.Folder == "fx" ? "crowd"
    : drawing.Folder == "ground" ? "scenery_" + LandOf(drawing.Name)
    : drawing.Folder is "monsters" or "characters" ? "portraits"
    : drawing.Folder is "treasures" or "skills" ? drawing.Folder
    : drawing.Folder is "portraits" or "banners" ? "people"
    : "screens";

// A player sees one land for days, so each has its own page; the rest belongs to the first.
static string LandOf(string name) => name.Split('_') switch
{
    ["prop", var land, _] => land,
    ["decal", var land] when land != "clearing" => land,
    _ => "meadow",
};

static void RemoveOldPages(AtlasIndex index, string target)
{
    var currentFiles = index.Pages.Select(page => page.File).ToHashSet();
    foreach (var file in Directory.EnumerateFiles(target, "*" + AtlasIndex.Page.Extension).Where(file => !currentFiles.Contains(Path.GetFileName(file))))
    {
        try { File.Delete(file); }
        catch (IOException) { /* a running program still shows it; the next packing removes it */ }
    }
}
