using Engine.Sound;
using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Ui;

public sealed class MusicTests
{
    private const int SamplesPerSecond = 2 * Mixer.Rate;
    private const int PacketsPerSecond = SamplesPerSecond / MusicFile.PacketLength;

    private static readonly string Shop = SoundFiles.Of(BGMType.Tuskel_Shop);
    private static readonly string Title = SoundFiles.Of(BGMType.Tuskel_Opening);
    private static readonly string Borderlands = SoundFiles.Of(BGMType.Tuskel_Chapter_0);

    /// <summary>The theme recurs everywhere; other tunes belong to one area.</summary>
    [Fact]
    public void Each_area_has_a_tune_of_its_own()
    {
        var score = JObject.Parse(Resources.ReadText("Sound/music")!);
        // The hero's home reuses the first tune.
        var tunes = ChapterArea.All.Where(static area => area.Land != Land.Home).Select(area => (area.Music, Bars: Bars(area.Music))).ToArray();
        for (var pair = 0; pair < tunes.Length * tunes.Length; pair++)
        {
            var (one, other) = (tunes[pair / tunes.Length], tunes[pair % tunes.Length]);
            Assert.True(one == other || 3 * one.Bars.Count(other.Bars.Contains) <= one.Bars.Length, $"{one.Music} and {other.Music} sound alike.");
        }

        string[] Bars(BGMType music) => [.. ((string)score["pieces"]![music.ToString()]!["cast"]!["tune"]!).Split(' ')
            .SelectMany(melody => ((string)score["melodies"]![melody]!).Split(" | "))];
    }

    [Fact]
    public void No_music_clips_or_clicks_where_it_repeats_and_none_is_louder_than_its_kind()
    {
        var heard = Enum.GetValues<BGMType>().AsParallel().WithDegreeOfParallelism(3)
            .Select(static music => (Music: music, Sound: Listen(SoundFiles.Of(music)))).ToArray();
        Assert.All(heard, static piece =>
        {
            Assert.InRange(piece.Sound.Peak, 0.05f, 0.6f);
            Assert.True(piece.Sound.Seam < piece.Sound.Jump, $"{piece.Music} clicks");
        });
        foreach (var kind in heard.GroupBy(static piece => piece.Music is BGMType.Tuskel_BossBattle))
        {
            var usual = kind.Select(static piece => piece.Sound.Loudness).Order().ElementAt(kind.Count() / 2);
            Assert.All(kind, piece => Assert.True(piece.Sound.Loudness < usual + 2, $"{piece.Music} is {piece.Sound.Loudness - usual} dB louder than others"));
        }
    }

    [Theory]
    [InlineData(BGMType.Tuskel_Shop, BGMType.Tuskel_Opening)]
    [InlineData(BGMType.Tuskel_Dungeon, BGMType.Tuskel_Dungeon)]
    public void After_three_repeats_some_tunes_give_way_to_another(BGMType music, BGMType fourth)
    {
        var (tune, next) = (SoundFiles.Of(music), SoundFiles.Of(fourth));
        var mixer = new Mixer { Music = tune, Interlude = Title };
        var beginnings = new[] { tune, Title }.ToDictionary(static name => name, static name => Samples(name, 0));
        var order = new List<string>();
        for (var block = new float[MusicFile.PacketLength]; order.Count < 5;)
        {
            Mix(mixer, block);
            order.AddRange(beginnings.Where(beginning => IsAlike(block, beginning.Value)).Select(static beginning => beginning.Key));
        }
        Assert.Equal([tune, tune, tune, next, tune], order);
    }

    [Fact]
    public void A_tune_resumes_where_it_stopped_with_its_rhythm_section_in_time()
    {
        var mixer = new Mixer { Music = Borderlands, PlaysRhythm = true };
        var block = new float[MusicFile.PacketLength];
        Play(10);
        mixer.Music = Shop;
        Play(3);
        mixer.Music = Borderlands;
        Play(4);
        // Position: 10 s, plus the fade-out, plus the time since it came back.
        Assert.Contains(Enumerable.Range(650, 100), packet => IsAlike(block,
            [.. Samples(Borderlands, packet).Zip(Samples(Borderlands + "_Rhythm", packet), static (tune, drum) => tune + drum)]));

        void Play(int seconds)
        {
            for (var i = 0; i < seconds * SamplesPerSecond / block.Length; i++)
                Mix(mixer, block);
        }
    }

    private static (float Peak, int Jump, int Seam, double Loudness) Listen(string name)
    {
        var music = MusicFile.Open(name)!;
        var (second, filters) = (new short[SamplesPerSecond], (Left: new LoudnessFilter(), Right: new LoudnessFilter()));
        var (peak, energy, seconds) = (0, 0.0, music.Length * MusicFile.PacketLength / SamplesPerSecond);
        for (var at = 0; at < seconds; at++)
        {
            music.Decode(at * PacketsPerSecond, second);
            foreach (var sample in second)
                peak = Math.Max(peak, Math.Abs((int)sample));
            // Every fourth second is enough to measure loudness.
            for (var i = 0; at % 4 == 0 && i < second.Length; i += 2)
            {
                var (left, right) = (filters.Left.Next(second[i]), filters.Right.Next(second[i + 1]));
                energy += left * left + right * right;
            }
        }
        music.Decode(music.Length - PacketsPerSecond / 2, second);
        var steps = second.Zip(second.Skip(2), static (now, next) => Math.Abs(next - now)).ToArray();
        var seam = steps.AsSpan(SamplesPerSecond / 2 - 2, 2).ToArray().Max();
        return ((float)peak / short.MaxValue, steps.Max(), seam, 10 * Math.Log10(energy / seconds));
    }

    /// <summary>Waits for music, which opens in the background.</summary>
    private static void Mix(Mixer mixer, float[] block)
    {
        mixer.Mix(block);
        for (; block.All(static sample => sample == 0); mixer.Mix(block))
            Thread.Sleep(1);
    }

    private static float[] Samples(string name, int packet)
    {
        var samples = new short[MusicFile.PacketLength];
        MusicFile.Open(name)!.Decode(packet, samples);
        return Array.ConvertAll(samples, static sample => (float)sample / short.MaxValue);
    }

    /// <summary>Opus never decodes a moment twice to the same samples.</summary>
    private static bool IsAlike(float[] one, float[] other) =>
        one.Zip(other, static (now, then) => (now - then) * (now - then)).Sum() < 0.01f * other.Sum(static sample => sample * sample);

    /// <summary>Weights frequencies like human hearing, as in broadcast loudness.</summary>
    private sealed class LoudnessFilter
    {
        private readonly double[] _head = new double[2];
        private readonly double[] _bass = new double[2];

        public double Next(double sample) => Filter(
            Filter(sample, _head, [1.53512485958697, -2.69169619, 1.19839281], [-1.69065929, 0.73248077]),
            _bass, [1, -2, 1], [-1.99004745, 0.99007225]);

        private static double Filter(double sample, double[] state, ReadOnlySpan<double> ahead, ReadOnlySpan<double> back)
        {
            var result = ahead[0] * sample + state[0];
            state[0] = ahead[1] * sample - back[0] * result + state[1];
            state[1] = ahead[2] * sample - back[1] * result;
            return result;
        }
    }
}
