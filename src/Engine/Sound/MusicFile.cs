using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine.Sound;

/// <summary>Music for two ears that repeats for ever. It is read from the disk while it plays, a second ahead.</summary>
internal sealed class MusicFile : IDisposable
{
    private readonly string _name;
    private readonly SafeFileHandle _file;
    private readonly WaveForm _form;
    private short[] _now = new short[Mixer.Rate * 2];
    private short[] _next = new short[Mixer.Rate * 2];
    private Task _reading;
    private int _at;
    private int _read;

    private MusicFile(string name, string path)
    {
        (_name, _file) = (name, File.OpenHandle(path));
        Span<byte> head = stackalloc byte[WaveForm.Head];
        _form = WaveForm.Read(head[..RandomAccess.Read(_file, head, 0)]);
        if (_form is not { Channels: 2, Rate: Mixer.Rate, Length: > 0 })
            throw new InvalidDataException($"music has two channels and {Mixer.Rate} samples a second");
        _reading = Task.Run(ReadOn);
        TurnOver();
    }

    /// <summary>The music of that name; null where there is none.</summary>
    public static MusicFile? Open(string name, bool isOptional = false)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.wav") is { } path)
                return new MusicFile(name, path);
            if (!isOptional)
                Log.Error($"[Sound] \"{name}\" stays silent: there is none of that name");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return null;
    }

    /// <summary>What the two ears hear next.</summary>
    public (float Left, float Right) Next()
    {
        if (_at == _now.Length)
            TurnOver();
        var heard = ((float)_now[_at] / short.MaxValue, (float)_now[_at + 1] / short.MaxValue);
        _at += 2;
        return heard;
    }

    public void Dispose()
    {
        _reading.Wait();
        _file.Dispose();
    }

    private void TurnOver()
    {
        _reading.Wait();
        (_now, _next, _at) = (_next, _now, 0);
        _reading = Task.Run(ReadOn);
    }

    private void ReadOn()
    {
        var left = MemoryMarshal.AsBytes(_next.AsSpan());
        try
        {
            while (left.Length > 0)
            {
                var count = RandomAccess.Read(_file, left[..Math.Min(left.Length, _form.Length - _read)], _form.First + _read);
                if (count == 0)
                    throw new EndOfStreamException("the file is cut off");
                left = left[count..];
                _read = (_read + count) % _form.Length;
            }
        }
        catch (IOException exception)
        {
            left.Clear();
            Log.Error($"[Sound] \"{_name}\" can't be read on: {exception.Message}");
        }
    }
}
