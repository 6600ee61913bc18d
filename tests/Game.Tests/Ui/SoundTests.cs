using System.Runtime.InteropServices;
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

    [Fact]
    public void EverySoundIsHeardAndNoneTooLoud()
    {
        foreach (var sound in Enum.GetValues<SFXType>().Select(SoundFiles.Of).Distinct())
        {
            var mixer = new Mixer();
            mixer.Play(sound);
            var (peak, end) = Listen(mixer, 3);
            Assert.True(peak is > 0.03f and < 0.9f, $"{sound} reaches {peak}");
            Assert.True(end == 0, $"{sound} does not end");
        }
    }

    [Fact]
    public void DrumsJoinTheMusicWhenAFightBegins()
    {
        using var session = new Session(new World());
        var mixer = new Mixer();
        SFXManager.Instance.Attach(mixer);
        SFXManager.Instance.PlayBGM(BGMType.Tuskel_Chapter_0);
        Listen(mixer, 2);
        var calm = Listen(mixer, 4).Peak;
        SFXManager.Instance.SetFight(true);
        Listen(mixer, 2);
        Assert.True(Listen(mixer, 4).Peak > calm * 1.2f);
        SFXManager.Instance.SetBgm(false);
        Assert.Equal(0, Listen(mixer, 2).End, 0.0001f);
    }

    [Fact]
    public void MusicRepeatsWithoutASeamAndItsDrumsKeepTheBeat()
    {
        const float volume = 0.4f;
        var name = SoundFiles.Of(BGMType.Tuskel_Chapter_0);
        var music = Read(name);
        var drums = Read(name + "_Drive");
        var mixer = new Mixer { Music = name, IsMusicDriven = true, MusicVolume = volume };
        var buffer = new float[1000];
        for (var at = 0; at < music.Length * 3 / 2; at += buffer.Length)
        {
            // Whoever turns it off and on at once hears it go on.
            var round = at / buffer.Length % 400;
            mixer.Music = round == 399 ? "" : name;
            mixer.Mix(buffer);
            // By then it has faded in.
            if (at > Mixer.Rate * 4 && round is > 10 and < 399)
                Assert.Equal((music[at % music.Length] + drums[at % drums.Length]) * volume / short.MaxValue, buffer[0], 1e-4f);
        }

        static ReadOnlySpan<short> Read(string name) =>
            MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(Resources.Find($"Sound/{name}.wav")!).AsSpan(44));
    }

    [Fact]
    public void ButtonsPopupsAndRewardsAreHeard()
    {
        using var stage = new GameStage();
        var recorder = new Recorder();
        SFXManager.Instance.Attach(recorder);
        stage.Screens.Pop<PopupInfo>(static popup => popup.SetInfo(static () => "", static () => ""));
        stage.Step(0.5f);
        stage.Tree.Press("btnClose");
        stage.Screens.PopGetReward([new CurrencyItem(CurrencyType.Gold, 1)]);
        stage.Step(1);
        string[] expected = ["open", "click", "close", "reward", "get"];
        Assert.Empty(expected.Except(recorder.Played.Select(static sound => sound["SFX/".Length..])));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void ManyHitsAtOnceSoundLikeFew(bool mayOverlap, int heard)
    {
        using var session = new Session(new World());
        var recorder = new Recorder();
        var sounds = SFXManager.Instance;
        sounds.Attach(recorder);
        for (var hit = 0; hit < 5; hit++)
            sounds.PlaySound(SFXType.Damaged, mayOverlap);
        Assert.Equal(heard, recorder.Played.Count);
        session.World.Step(0.2f);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(heard + 1, recorder.Played.Count);
        sounds.SetEffect(false);
        session.World.Step(0.2f);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(heard + 1, recorder.Played.Count);
    }

    [Fact]
    public void SwitchedOnAgainTheLastMusicGoesOn()
    {
        using var session = new Session(new World());
        var recorder = new Recorder();
        SFXManager.Instance.Attach(recorder);
        Assert.Equal("BGM/Tuskel_Opening", recorder.Music);
        SFXManager.Instance.SetBgm(false);
        SFXManager.Instance.PlayBGM(SFXManager.GetChapterBGM(3));
        Assert.Equal("", recorder.Music);
        SFXManager.Instance.SetBgm(true);
        Assert.Equal("BGM/Tuskel_Chapter_3", recorder.Music);
        Assert.Equal((BGMType.Tuskel_Chapter_7, BGMType.Tuskel_Chapter_0), (SFXManager.GetChapterBGM(7), SFXManager.GetChapterBGM(14)));
    }

    private static (float Peak, float End) Listen(Mixer mixer, int seconds)
    {
        var samples = new float[Mixer.Rate * 2 * seconds];
        mixer.Mix(samples);
        return (samples.Max(Math.Abs), samples[^1]);
    }
}
