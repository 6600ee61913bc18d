using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Engine.Graphics;

public sealed partial class AtlasIndex
{
    public static AtlasIndex Read(string path)
    {
        using var file = new BinaryReader(File.OpenRead(path), Encoding.UTF8);
        var index = new AtlasIndex();
        index.Pages.AddRange(Many(() => new Page(file.ReadString(), file.ReadInt32(), file.ReadInt32())));
        index.Sprites.AddRange(Many(Entry));
        index.Characters.AddRange(Many(() => new Figure(file.ReadString(), Point(), (Motion)file.ReadInt32(), Many(Part), Many(Pose))));
        return index;

        T[] Many<T>(Func<T> read)
        {
            var items = new T[file.ReadInt32()];
            for (var i = 0; i < items.Length; i++)
                items[i] = read();
            return items;
        }

        Vector2 Point() => new(file.ReadSingle(), file.ReadSingle());

        Entry Entry() => new(
            file.ReadString(), file.ReadInt32(), new SKRectI(file.ReadInt32(), file.ReadInt32(), file.ReadInt32(), file.ReadInt32()),
            Point(), Point(), new Insets(file.ReadSingle(), file.ReadSingle(), file.ReadSingle(), file.ReadSingle()));

        Part Part() => new(
            file.ReadString(), (PartKind)file.ReadInt32(), file.ReadInt32(), Point(), Entry(), file.ReadBoolean() ? Entry() : null);

        Pose Pose() => new((Motion)file.ReadInt32(), Many(Entry), Many(Entry));
    }

    public void Write(string path)
    {
        using var file = new BinaryWriter(File.Create(path), Encoding.UTF8);
        Many(Pages, page =>
        {
            file.Write(page.File);
            Numbers(page.Width, page.Height);
        });
        Many(Sprites, Entry);
        Many(Characters, character =>
        {
            file.Write(character.Name);
            Point(character.Canvas);
            Numbers((int)character.Attack);
            Many(character.Parts, Part);
            Many(character.Baked, pose =>
            {
                Numbers((int)pose.Motion);
                Many(pose.Steps, Entry);
                Many(pose.Silhouettes, Entry);
            });
        });

        void Many<T>(IReadOnlyCollection<T> items, Action<T> write)
        {
            file.Write(items.Count);
            foreach (var item in items)
                write(item);
        }

        void Numbers(params ReadOnlySpan<int> numbers)
        {
            foreach (var number in numbers)
                file.Write(number);
        }

        void Point(Vector2 point)
        {
            file.Write(point.X);
            file.Write(point.Y);
        }

        void Part(Part part)
        {
            file.Write(part.Name);
            Numbers((int)part.Kind, part.Parent);
            Point(part.Pivot);
            Entry(part.Sprite);
            file.Write(part.Angry.HasValue);
            if (part.Angry is { } angry)
                Entry(angry);
        }

        void Entry(Entry entry)
        {
            file.Write(entry.Name);
            Numbers(entry.Page, entry.Source.Left, entry.Source.Top, entry.Source.Right, entry.Source.Bottom);
            Point(entry.Size);
            Point(entry.Pivot);
            Point(new Vector2(entry.Slice.Left, entry.Slice.Top));
            Point(new Vector2(entry.Slice.Right, entry.Slice.Bottom));
        }
    }
}
