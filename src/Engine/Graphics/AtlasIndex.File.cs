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
        index.Pages.AddRange(ReadMany(() => new Page(file.ReadString(), file.ReadInt32(), file.ReadInt32())));
        index.Sprites.AddRange(ReadMany(ReadEntry));
        index.Figures.AddRange(ReadMany(() => new Figure(file.ReadString(), ReadPoint(), (Motion)file.ReadInt32(), ReadMany(ReadPart), ReadMany(ReadMotion))));
        return index;

        T[] ReadMany<T>(Func<T> read)
        {
            var items = new T[file.ReadInt32()];
            for (var i = 0; i < items.Length; i++)
                items[i] = read();
            return items;
        }

        Vector2 ReadPoint() => new(file.ReadSingle(), file.ReadSingle());

        Entry ReadEntry() => new(
            file.ReadString(), file.ReadInt32(), new SKRectI(file.ReadInt32(), file.ReadInt32(), file.ReadInt32(), file.ReadInt32()),
            ReadPoint(), ReadPoint(), new Insets(file.ReadSingle(), file.ReadSingle(), file.ReadSingle(), file.ReadSingle()));

        Part ReadPart() => new(
            file.ReadString(), (PartKind)file.ReadInt32(), file.ReadInt32(), ReadPoint(), ReadEntry(), file.ReadBoolean() ? ReadEntry() : null);

        BakedMotion ReadMotion() => new((Motion)file.ReadInt32(), ReadMany(ReadEntry), ReadMany(ReadEntry));
    }

    public void Write(string path)
    {
        using var file = new BinaryWriter(File.Create(path), Encoding.UTF8);
        WriteMany(Pages, page =>
        {
            file.Write(page.File);
            WriteNumbers(page.Width, page.Height);
        });
        WriteMany(Sprites, WriteEntry);
        WriteMany(Figures, figure =>
        {
            file.Write(figure.Name);
            WritePoint(figure.Canvas);
            WriteNumbers((int)figure.Attack);
            WriteMany(figure.Parts, WritePart);
            WriteMany(figure.Baked, baked =>
            {
                WriteNumbers((int)baked.Motion);
                WriteMany(baked.Steps, WriteEntry);
                WriteMany(baked.Silhouettes, WriteEntry);
            });
        });

        void WriteMany<T>(IReadOnlyCollection<T> items, Action<T> write)
        {
            file.Write(items.Count);
            foreach (var item in items)
                write(item);
        }

        void WriteNumbers(params ReadOnlySpan<int> numbers)
        {
            foreach (var number in numbers)
                file.Write(number);
        }

        void WritePoint(Vector2 point)
        {
            file.Write(point.X);
            file.Write(point.Y);
        }

        void WritePart(Part part)
        {
            file.Write(part.Name);
            WriteNumbers((int)part.Kind, part.Parent);
            WritePoint(part.Pivot);
            WriteEntry(part.Sprite);
            file.Write(part.RedEyed.HasValue);
            if (part.RedEyed is { } redEyed)
                WriteEntry(redEyed);
        }

        void WriteEntry(Entry entry)
        {
            file.Write(entry.Name);
            WriteNumbers(entry.Page, entry.Source.Left, entry.Source.Top, entry.Source.Right, entry.Source.Bottom);
            WritePoint(entry.Size);
            WritePoint(entry.Pivot);
            WritePoint(new Vector2(entry.Slice.Left, entry.Slice.Top));
            WritePoint(new Vector2(entry.Slice.Right, entry.Slice.Bottom));
        }
    }
}
