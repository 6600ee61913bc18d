namespace Quorvane.SoundMaker;

/// <summary>Brings sounds to the loudness the ear should hear, whatever they are made of.</summary>
internal static class Mastering
{
    /// <summary>Just below -1 dB of full scale.</summary>
    private const float Ceiling = 0.88f;

    private const float Knee = 0.6f;

    /// <param name="loudness">In decibels, of the loudest tenth of a second or of the whole loop.</param>
    public static void Finish(Track track, double loudness)
    {
        foreach (var channel in track.Channels)
            Center(channel);
        var level = track.Channels.Average(channel => MeasureLevel(channel, track.IsLoop ? track.Length : Track.Rate / 10));
        var scale = (float)(Math.Pow(10, loudness / 20) / level);
        foreach (var channel in track.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] = SoftClip(channel[i] * scale);
            if (!track.IsLoop)
                FadeOut(channel, Track.Rate / 100);
        }
    }

    private static void Center(float[] samples)
    {
        var mean = samples.Average();
        for (var i = 0; i < samples.Length; i++)
            samples[i] -= mean;
    }

    /// <summary>Low tones need more energy to be heard, so they count less.</summary>
    private static double MeasureLevel(float[] samples, int window)
    {
        var (smoothing, lowTones, sum, loudest) = (1 - Math.Exp(-Math.Tau * 250 / Track.Rate), 0.0, 0.0, 1e-9);
        var squares = new double[samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            lowTones += (samples[i] - lowTones) * smoothing;
            squares[i] = Math.Pow(samples[i] - lowTones * 0.8, 2);
            sum += squares[i] - (i >= window ? squares[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return Math.Sqrt(loudest / window);
    }

    private static float SoftClip(float sample)
    {
        var excess = (MathF.Abs(sample) - Knee) / (Ceiling - Knee);
        return excess <= 0 ? sample : MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh(excess), sample);
    }

    private static void FadeOut(float[] samples, int count)
    {
        for (var i = 1; i <= Math.Min(count, samples.Length); i++)
            samples[^i] *= (i - 1f) / count;
    }
}
