using Engine.Sound;

namespace Quorvane.Tests.Ui;

/// <summary>Records what a player would hear.</summary>
internal sealed class SoundRecorder : IMixer
{
    public List<Cue> Cues { get; } = [];
    public IEnumerable<string> Played => Cues.Select(static cue => cue.Name["SFX/".Length..]);
    public string Music { get; set; } = "";
    public string Interlude { get; set; } = "";
    public bool PlaysRhythm { get; set; }

    public void Play(Cue cue) => Cues.Add(cue);
}
