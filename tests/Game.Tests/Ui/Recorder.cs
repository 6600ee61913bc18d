using Engine.Sound;

namespace Quorvane.Tests.Ui;

/// <summary>Writes down what a player would hear.</summary>
internal sealed class Recorder : IMixer
{
    public List<string> Played { get; } = [];
    public float EffectVolume { get; set; }
    public float MusicVolume { get; set; }
    public string Music { get; set; } = "";
    public bool IsMusicDriven { get; set; }

    public void Play(string name, float volume = 1, bool isVaried = false) => Played.Add(name);
}
