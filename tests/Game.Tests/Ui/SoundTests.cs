using Engine.Sound;

namespace Quorvane.Tests.Ui;

public sealed class SoundTests
{
    [Fact]
    public void Every_sound_and_piece_of_music_is_recorded()
    {
        var files = Enum.GetValues<SFXType>().Select(static sound => SoundFiles.Of(sound) + ".wav")
            .Concat(Enum.GetValues<BGMType>().Select(static music => SoundFiles.Of(music) + ".music"));
        Assert.DoesNotContain(files, static file => Resources.Find("Sound/" + file) is null);
    }

    [Fact]
    public void Every_sound_is_heard_and_none_too_loud()
    {
        foreach (var sound in Enum.GetValues<SFXType>().Select(SoundFiles.Of).Distinct())
        {
            var mixer = new Mixer();
            mixer.Play(new Cue(sound));
            var (peak, end) = Listen(mixer, 3);
            Assert.True(peak is > 0.03f and < 0.9f, $"{sound} reaches {peak}");
            Assert.True(end == 0, $"{sound} does not end");
        }
    }

    [Fact]
    public void Buttons_popups_and_rewards_are_heard()
    {
        using var stage = new GameStage();
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        stage.Screens.Pop<PopupInfo>(static popup => popup.SetInfo(static () => "", static () => ""));
        stage.Step(0.5f);
        stage.Tree.Press("btnClose");
        stage.Screens.PopGetReward([new CurrencyItem(CurrencyType.Gold, 1)]);
        stage.Step(1);
        stage.Screens.Root.Add(Button("btnShut", static () => { }).NotYetUnless(static () => false, static () => ""));
        stage.Step(0.1f);
        stage.Tree.Press("btnShut");
        string[] expected = ["open", "click", "close", "reward", "get", "refused"];
        Assert.Empty(expected.Except(recorder.Played));
    }

    [Fact]
    public void Only_what_is_switched_off_stays_off()
    {
        using var stage = new GameStage();
        SFXManager.Instance.SetEffect(false);
        var later = new SFXManager();
        Assert.Equal((true, false), (later.BGMOn, later.EffectOn));
    }

    [Fact]
    public void A_held_button_ticks_upwards_and_ends_in_one_chord()
    {
        using var stage = new GameStage();
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        for (var purchase = 0; purchase < 5; purchase++)
        {
            SFXManager.Instance.PlaySound(SFXType.Purchase);
            stage.Screens.PopChangeBattlePower(purchase, purchase + 1);
            stage.Step(0.1f);
        }
        stage.Step(1);
        Assert.Equal(["tick", "tick", "tick", "tick", "tick", "powerup"], recorder.Played);
        Assert.Equal(recorder.Cues.Take(5).OrderBy(static cue => cue.Pitch).Distinct(), recorder.Cues.Take(5));
    }

    [Fact]
    public void The_shop_has_music_of_its_own_until_the_player_leaves_or_fights()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        var lobby = recorder.Music;
        stage.Screens.GoPanel(PanelType.Panel_Shop);
        Assert.Equal("BGM/Tuskel_Shop", recorder.Music);
        stage.Screens.GoPanel(PanelType.Panel_Main);
        Assert.Equal(lobby, recorder.Music);
        stage.Screens.GoPanel(PanelType.Panel_Shop);
        GameManager.Instance!.SetGame(BattleContents.Mine, 0);
        Assert.Equal("BGM/Tuskel_Dungeon", recorder.Music);
    }

    [Fact]
    public void The_fight_behind_the_lobby_is_heard_only_while_nothing_covers_it()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        Assert.True(HearsFight());
        stage.Screens.GoPanel(PanelType.Panel_Shop);
        Assert.False(HearsFight());
        stage.Screens.GoPanel(PanelType.Panel_Main);
        stage.Screens.Pop<PopupInfo>(static popup => popup.SetInfo(static () => "", static () => ""));
        Assert.False(HearsFight());
        stage.ClosePopup();
        Assert.True(HearsFight());

        bool HearsFight()
        {
            recorder.Cues.Clear();
            stage.Step(5);
            return recorder.Played.Contains("pop");
        }
    }

    [Fact]
    public void Sounds_started_while_muted_are_never_heard()
    {
        var mixer = new Mixer { IsMuted = true };
        Listen(mixer, 1);
        mixer.Play(new Cue(SoundFiles.Of(SFXType.StageClear)));
        Assert.Equal(0, Listen(mixer, 1).Peak);
        mixer.IsMuted = false;
        Assert.Equal(0, Listen(mixer, 1).Peak);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void Many_hits_at_once_sound_like_few(bool mayOverlap, int heard)
    {
        using var session = new Session(new World());
        var recorder = new SoundRecorder();
        var sounds = SFXManager.Instance;
        sounds.Attach(recorder);
        for (var hit = 0; hit < 5; hit++)
            sounds.PlaySound(SFXType.Damaged, mayOverlap);
        Assert.Equal(heard, recorder.Cues.Count);
        session.World.Step(0.2f);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(heard + 1, recorder.Cues.Count);
        sounds.SetEffect(false);
        session.World.Step(0.2f);
        sounds.PlaySound(SFXType.Damaged);
        Assert.Equal(heard + 1, recorder.Cues.Count);
    }

    [Fact]
    public void Music_switched_on_again_plays_the_last_requested_piece()
    {
        using var session = new Session(new World());
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        Assert.Equal("BGM/Tuskel_Opening", recorder.Music);
        SFXManager.Instance.SetBgm(false);
        SFXManager.Instance.PlayBGM(SFXManager.GetChapterBGM(3));
        Assert.Equal("", recorder.Music);
        SFXManager.Instance.SetBgm(true);
        Assert.Equal("BGM/Tuskel_Chapter_3", recorder.Music);
    }

    [Fact]
    public void Delayed_sounds_wait()
    {
        var mixer = new Mixer();
        mixer.Play(new Cue(SoundFiles.Of(SFXType.button_click)) { Delay = 1 });
        Assert.Equal(0, Listen(mixer, 1).Peak);
        Assert.NotEqual(0, Listen(mixer, 1).Peak);
    }

    [Fact]
    public void The_next_music_waits_for_the_end_of_a_fanfare()
    {
        var mixer = new Mixer { Music = SoundFiles.Of(BGMType.Tuskel_Arena) };
        mixer.Play(new Cue(SoundFiles.Of(SFXType.button_click)) { Delay = 2, MusicShare = 0 });
        var silentSeconds = 0f;
        for (; Listen(mixer, 0.01f).Peak == 0; silentSeconds += 0.01f)
            Thread.Sleep(1); // Music opens in the background.
        Assert.InRange(silentSeconds, 1.98f, 2.02f);
    }

    [Fact]
    public void A_rhythm_section_joins_in_without_a_click()
    {
        var (fight, lobby) = (new Mixer(), new Mixer());
        foreach (var mixer in (Mixer[])[fight, lobby])
        {
            mixer.Music = SoundFiles.Of(BGMType.Tuskel_Chapter_9);
            SpinWait.SpinUntil(() => Listen(mixer, 0.01f).Peak > 0, TimeSpan.FromSeconds(20));
        }
        fight.PlaysRhythm = true;
        var (both, tune) = (new float[Mixer.Rate * 2 * 3], new float[Mixer.Rate * 2 * 3]);
        fight.Mix(both);
        lobby.Mix(tune);
        var rhythm = both.Zip(tune, static (both, tune) => Math.Abs(both - tune)).SkipWhile(static sample => sample == 0).ToArray();
        Assert.InRange(rhythm.Take(Mixer.Rate / 100).Max(), 0, 0.002f);
        Assert.InRange(rhythm.Max(), 0.05f, 1);
    }

    [Fact]
    public void An_interlude_is_played_whole_even_if_its_music_was_interrupted_before()
    {
        var (title, shop) = (SoundFiles.Of(BGMType.Tuskel_Opening), SoundFiles.Of(BGMType.Tuskel_Shop));
        var mixer = new Mixer { Music = shop };
        HearPiece(20);
        (mixer.Music, mixer.Interlude) = (title, shop);
        var (fadeOut, threeRounds, interlude) = (HearPiece(), HearPiece(), HearPiece());
        Assert.Equal((1, 120, 53), (MathF.Round(fadeOut), MathF.Round(threeRounds), MathF.Round(interlude)));

        // Until the silence in which the next one opens.
        float HearPiece(float maxSeconds = 200)
        {
            SpinWait.SpinUntil(() => Listen(mixer, 0.1f).Peak > 0, TimeSpan.FromSeconds(20));
            var seconds = 0.1f;
            while (seconds < maxSeconds && Listen(mixer, 0.1f).Peak > 0)
                seconds += 0.1f;
            return seconds;
        }
    }

    private static (float Peak, float End) Listen(Mixer mixer, float seconds)
    {
        var samples = new float[(int)(Mixer.Rate * seconds) * 2];
        mixer.Mix(samples);
        return (samples.Max(Math.Abs), samples[^1]);
    }
}
