namespace Quorvane.SoundMaker;

/// <summary>A short, layered sound.</summary>
internal sealed record Effect
{
    private const double EchoSeconds = 0.35;

    public required string[] Layers { get; init; }

    /// <summary>In decibels; sounds heard hundreds of times a minute are softer than those heard once.</summary>
    public required double Loudness { get; init; }

    /// <summary>How much reverb is added.</summary>
    public double Room { get; init; }

    public Track Render()
    {
        var layers = Array.ConvertAll(Layers, Layer.Read);
        var seconds = layers.Max(static layer => layer.Start + layer.DecaySeconds) + (Room > 0 ? EchoSeconds : 0);
        var track = new Track((int)(seconds * Track.Rate), isLoop: false);
        for (var i = 0; i < layers.Length; i++)
            layers[i].Render(track, 0, 1, 0, 1, seed: i + 1);
        if (Room > 0)
            track.Add(Reverb.EchoesOf(track), Room);
        track = track.Trimmed();
        Mastering.Finish(track, Loudness);
        return track;
    }
}
