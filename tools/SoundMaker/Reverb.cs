namespace Quorvane.SoundMaker;

/// <summary>The reverb of a small room with wooden walls: echoes that come back ever softer and duller.</summary>
internal static class Reverb
{
    private const float Damping = 0.45f;
    private const float Feedback = 0.8f;

    private static readonly double[] WallDelays = [0.0297, 0.0371, 0.0411, 0.0437];
    private static readonly double[] CornerDelays = [0.0050, 0.0017];

    /// <summary>The right channel hears each echo a little later, which makes the room sound wide.</summary>
    private const double ChannelDelay = 0.0005;

    /// <summary>The room's echoes. A loop plays twice, so that its end echoes into its beginning.</summary>
    public static Track EchoesOf(Track track)
    {
        var echoes = new Track(track.Length, track.IsLoop, track.IsStereo);
        for (var channel = 0; channel < track.Channels.Length; channel++)
        {
            foreach (var wallDelay in WallDelays)
                Reflect(track.Channels[channel], echoes.Channels[channel], new float[track.IndexOf(wallDelay + channel * ChannelDelay)], track.IsLoop);
            foreach (var cornerDelay in CornerDelays)
                Scatter(echoes.Channels[channel], new float[track.IndexOf(cornerDelay + channel * ChannelDelay)], track.IsLoop);
        }
        return echoes;
    }

    private static void Reflect(float[] samples, float[] echoes, float[] delayLine, bool isLoop)
    {
        var (position, damped) = (0, 0f);
        for (var round = isLoop ? 0 : 1; round < 2; round++)
        {
            for (var i = 0; i < samples.Length; i++)
            {
                var echo = delayLine[position];
                damped = echo * (1 - Damping) + damped * Damping;
                delayLine[position] = samples[i] + damped * Feedback;
                position = (position + 1) % delayLine.Length;
                if (round == 1)
                    echoes[i] += echo / WallDelays.Length;
            }
        }
    }

    private static void Scatter(float[] samples, float[] delayLine, bool isLoop)
    {
        var position = 0;
        // The corners are so near that the last moment of a loop fills them.
        for (var i = isLoop ? -delayLine.Length * 8 : 0; i < samples.Length; i++)
        {
            var sample = samples[i < 0 ? i + samples.Length : i];
            var echo = delayLine[position];
            delayLine[position] = sample + echo * 0.5f;
            position = (position + 1) % delayLine.Length;
            if (i >= 0)
                samples[i] = echo - sample * 0.5f;
        }
    }
}
