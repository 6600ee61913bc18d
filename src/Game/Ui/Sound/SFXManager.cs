using Engine.Sound;

namespace Quorvane.Ui;

/// <summary>The game's sounds and music, and the player's two switches for them. Silent until it gets a mixer.</summary>
public sealed class SFXManager : IBattleSound
{
    private const string BgmSettingKey = "key_setting_bgm";
    private const string EffectSettingKey = "key_setting_effect";

    /// <summary>Seconds between two of a kind; together they would sound like one that is too loud.</summary>
    private const float Stagger = 0.04f;

    /// <summary>Repeats within this many seconds may sound different each time.</summary>
    private const float QuickRepeat = 0.6f;

    private readonly PlayHistory[] _histories = new PlayHistory[Enum.GetValues<SFXType>().Length];
    private IMixer? _mixer;
    private BGMType? _bgmType = BGMType.Tuskel_Opening;
    private BGMType? _screenMusic;
    private bool _playsRhythm;

    public SFXManager()
    {
        Array.Fill(_histories, new PlayHistory(double.NegativeInfinity, 0, 0));
        BGMOn = Preferences.IsOn(BgmSettingKey, fallback: true);
        EffectOn = Preferences.IsOn(EffectSettingKey, fallback: true);
    }

    public static SFXManager Instance => Session.State<SFXManager>();

    public bool BGMOn { get; private set; }

    public bool EffectOn { get; private set; }

    /// <summary>Plays on this mixer from now on, starting with the music last requested.</summary>
    public void Attach(IMixer mixer)
    {
        _mixer = mixer;
        UpdateMusic();
    }

    /// <summary>Plays once per <see cref="PlaybackStyle.MinInterval"/>, or more often if it may overlap itself.</summary>
    public void PlaySound(SFXType sound, bool isMultiSound = false)
    {
        if (_mixer is null || !EffectOn || !Enum.IsDefined(sound))
            return;
        var style = SoundFiles.StyleOf(sound);
        ref var history = ref _histories[(int)sound];
        var now = Session.Current.World.RealTime;
        if (now - history.StartTime >= style.MinInterval)
            history = new PlayHistory(now, 0, now - history.StartTime < QuickRepeat ? history.Repeats + 1 : 0);
        if (history.Requests++ < (isMultiSound ? style.MaxOverlap : 1))
            _mixer.Play(new Cue(SoundFiles.Of(sound))
            {
                Pitch = style.Pitches[history.Repeats % style.Pitches.Length],
                Delay = (history.Requests - 1) * Stagger,
                IsTuned = style.IsTuned,
                MusicShare = style.MusicShare,
            });
    }

    public void PlaySkillSound(SkillName skill)
    {
        if (SoundFiles.Of(skill) is { } sound)
            PlaySound(sound);
    }

    /// <summary>Fades from the current music to this one, or to none. The same music just keeps playing.</summary>
    /// <param name="playsRhythm">Whether its rhythm section joins in, as it does while the player fights.</param>
    public void PlayBGM(BGMType? music, bool playsRhythm = false)
    {
        (_bgmType, _playsRhythm) = (music, playsRhythm);
        UpdateMusic();
    }

    /// <summary>Replaces the music while a screen with its own is open; null once it closes.</summary>
    public void SetScreenMusic(BGMType? music)
    {
        _screenMusic = music;
        UpdateMusic();
    }

    public static BGMType GetChapterBGM(int area) => ChapterArea.All[area].Music;

    public void SetBgm(bool isOn)
    {
        if (BGMOn == isOn)
            return;
        BGMOn = isOn;
        Preferences.SaveSwitch(BgmSettingKey, isOn);
        UpdateMusic();
    }

    public void SetEffect(bool isOn)
    {
        if (EffectOn == isOn)
            return;
        EffectOn = isOn;
        Preferences.SaveSwitch(EffectSettingKey, isOn);
    }

    private void UpdateMusic()
    {
        if (_mixer is null)
            return;
        var music = _screenMusic ?? _bgmType;
        // The title tune returns now and then; on the title screen, the first area's does.
        (_mixer.Interlude, _mixer.PlaysRhythm) =
            (SoundFiles.Of(music is BGMType.Tuskel_Opening ? BGMType.Tuskel_Chapter_0 : BGMType.Tuskel_Opening), _playsRhythm);
        _mixer.Music = BGMOn && music is { } track ? SoundFiles.Of(track) : "";
    }

    /// <summary>When a sound last started, how often it was requested since, and its quick repeats so far.</summary>
    private record struct PlayHistory(double StartTime, int Requests, int Repeats);
}
