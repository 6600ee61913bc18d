namespace Quorvane.SoundMaker;

/// <summary>A small room with wooden walls: echoes that come back ever softer and duller.</summary>
internal static class Room
{
    private const float Damping = 0.45f;
    private const float Return = 0.8f;

    private static readonly double[] Walls = [0.0297, 0.0371, 0.0411, 0.0437];
    private static readonly double[] Corners = [0.0050, 0.0017];

    /// <summary>The right ear is a little farther away from all walls, which makes the room wide.</summary>
    private const double EarDelay = 0.0005;

    /// <summary>What the room answers. A loop is played twice, so that its beginning hears its end.</summary>
    public static Track Answer(Track track)
    {
        var answer = new Track(track.Length, track.IsLoop, track.IsStereo);
        for (var ear = 0; ear < track.Ears.Length; ear++)
        {
            foreach (var wall in Walls)
                Reflect(track.Ears[ear], answer.Ears[ear], new float[track.IndexOf(wall + ear * EarDelay)], track.IsLoop);
            foreach (var corner in Corners)
                Scatter(answer.Ears[ear], new float[track.IndexOf(corner + ear * EarDelay)], track.IsLoop);
        }
        return answer;
    }

    private static void Reflect(float[] samples, float[] answer, float[] way, bool isLoop)
    {
        var (at, dull) = (0, 0f);
        for (var round = isLoop ? 0 : 1; round < 2; round++)
        {
            for (var i = 0; i < samples.Length; i++)
            {
                var echo = way[at];
                dull = echo * (1 - Damping) + dull * Damping;
                way[at] = samples[i] + dull * Return;
                at = (at + 1) % way.Length;
                if (round == 1)
                    answer[i] += echo / Walls.Length;
            }
        }
    }

    private static void Scatter(float[] samples, float[] way, bool isLoop)
    {
        var at = 0;
        // The corners are so near that the last moment of a loop fills them.
        for (var i = isLoop ? -way.Length * 8 : 0; i < samples.Length; i++)
        {
            var sample = samples[i < 0 ? i + samples.Length : i];
            var echo = way[at];
            way[at] = sample + echo * 0.5f;
            at = (at + 1) % way.Length;
            if (i >= 0)
                samples[i] = echo - sample * 0.5f;
        }
    }
}
