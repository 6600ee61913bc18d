using System.Globalization;

namespace Quorvane.SoundMaker;

/// <summary>
/// A short sound out of layers, each a line such as "sine 900>600 0.08 0.5 @0.02": the wave, its way from one frequency to
/// another, how long and how loud it is, and when it begins.
/// </summary>
internal static class Effect
{
    private const float Attack = 0.004f;

    public static float[] Play(string[] lines)
    {
        var layers = Array.ConvertAll(lines, Layer.Read);
        var samples = new float[(int)(layers.Max(static layer => layer.Start + layer.Length) * WaveFile.Rate) + 1];
        for (var i = 0; i < layers.Length; i++)
            Add(layers[i], samples, i + 1);
        return samples;
    }

    private static void Add(Layer layer, float[] samples, int seed)
    {
        var voice = new Voice(layer.Wave, seed);
        var (first, count) = ((int)(layer.Start * WaveFile.Rate), (int)(layer.Length * WaveFile.Rate));
        for (var i = 0; i < count; i++)
        {
            var way = (float)i / count;
            var loudness = Math.Min(1, i / (Attack * WaveFile.Rate)) * (1 - way) * (1 - way) * layer.Volume;
            samples[first + i] += voice.Next(layer.From * Math.Pow(layer.To / layer.From, way)) * loudness;
        }
    }

    private readonly record struct Layer(string Wave, double From, double To, float Length, float Volume, float Start)
    {
        public static Layer Read(string line)
        {
            var words = line.Split(' ');
            var way = words[1].Split('>');
            return new Layer(words[0], Number(way[0]), Number(way[^1]), Number(words[2]), Number(words[3]), words.Length > 4 ? Number(words[4][1..]) : 0);
        }

        private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }
}
