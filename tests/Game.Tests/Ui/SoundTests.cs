using Engine.Sound;

namespace Quorvane.Tests.Ui;

public sealed class SoundTests
{
    [Fact]
    public void EverySoundAndPieceOfMusicIsRecorded()
    {
        var files = Enum.GetValues<SFXType>().Select(SoundFiles.Of).Concat(Enum.GetValues<BGMType>().Select(SoundFiles.Of));
        Assert.DoesNotContain(files, static file => Resources.Find($"Sound/{file}.wav") is null);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void ManyHitsAtOnceSoundLikeFew(bool mayOverlap, int heard)
    {
        using var session = new Session(new World());
        var mixer = new Mixer();
        var sounds = SFXManager.Instance;
        sounds.SetBgm(false);
        sounds.Attach(mixer);
        for (var hit = 0; hit < 5; hit++)
            sounds.PlaySound(SFXType.Damaged, mayOverlap);
        var several = Loudness(mixer);
        session.World.Step(0.2f);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(heard, several / Loudness(mixer), 0.3f);
        sounds.SetEffect(false);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(0, Loudness(mixer));
    }

    [Fact]
    public void SwitchedOnAgainTheLastMusicGoesOn()
    {
        using var session = new Session(new World());
        var mixer = new Mixer();
        SFXManager.Instance.Attach(mixer);
        Assert.Equal("BGM/Tuskel_Opening", mixer.Music);
        SFXManager.Instance.SetBgm(false);
        SFXManager.Instance.PlayBGM(SFXManager.GetChapterBGM(3));
        Assert.Equal("", mixer.Music);
        SFXManager.Instance.SetBgm(true);
        Assert.Equal("BGM/Tuskel_Chapter_3", mixer.Music);
        Assert.Equal(BGMType.Tuskel_Chapter_0, SFXManager.GetChapterBGM(7));
    }

    /// <summary>Plays everything to its end.</summary>
    private static float Loudness(Mixer mixer)
    {
        var samples = new float[Mixer.Rate * 4];
        mixer.Mix(samples);
        return samples.Sum(Math.Abs);
    }
}
