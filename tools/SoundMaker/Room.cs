namespace Quorvane.SoundMaker;

/// <summary>A small room with wooden walls: echoes that come back ever softer and duller.</summary>
internal static class Room
{
    private const float Damping = 0.45f;
    private const float Return = 0.8f;

    private static readonly double[] Walls = [0.0297, 0.0371, 0.0411, 0.0437];
    private static readonly double[] Corners = [0.0050, 0.0017];

    /// <summary>What the room answers. A loop is played twice, so that its beginning hears its end.</summary>
    public static Track Answer(Track track)
    {
        var answer = new Track(track.Rate, track.Samples.Length, track.IsLoop);
        foreach (var wall in Walls)
            Reflect(track, answer, new float[track.IndexOf(wall)]);
        foreach (var corner in Corners)
            Scatter(answer, new float[track.IndexOf(corner)]);
        return answer;
    }

    private static void Reflect(Track track, Track answer, float[] way)
    {
        var (at, dull) = (0, 0f);
        for (var round = track.IsLoop ? 0 : 1; round < 2; round++)
        {
            for (var i = 0; i < track.Samples.Length; i++)
            {
                var echo = way[at];
                dull = echo * (1 - Damping) + dull * Damping;
                way[at] = track.Samples[i] + dull * Return;
                at = (at + 1) % way.Length;
                if (round == 1)
                    answer.Samples[i] += echo / Walls.Length;
            }
        }
    }

    private static void Scatter(Track track, float[] way)
    {
        var at = 0;
        // The corners are so near that the last moment of a loop fills them.
        for (var i = track.IsLoop ? -way.Length * 8 : 0; i < track.Samples.Length; i++)
        {
            var sample = track.Samples[i < 0 ? i + track.Samples.Length : i];
            var echo = way[at];
            way[at] = sample + echo * 0.5f;
            at = (at + 1) % way.Length;
            if (i >= 0)
                track.Samples[i] = echo - sample * 0.5f;
        }
    }
}
