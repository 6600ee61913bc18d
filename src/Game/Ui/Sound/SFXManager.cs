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

    private readonly Turn[] _turns = new Turn[Enum.GetValues<SFXType>().Length];
    private IMixer? _mixer;
    private BGMType? _bgmType = BGMType.Tuskel_Opening;
    private BGMType? _placeMusic;
    private bool _isDriven;

    public SFXManager()
    {
        Array.Fill(_turns, new Turn(double.NegativeInfinity, 0, 0));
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

    /// <summary>Plays once per <see cref="Manner.Rest"/>, or more often if it may overlap itself.</summary>
    public void PlaySound(SFXType sound, bool isMultiSound = false)
    {
        if (_mixer is null || !EffectOn || !Enum.IsDefined(sound))
            return;
        var manner = SoundFiles.MannerOf(sound);
        ref var turn = ref _turns[(int)sound];
        var now = Session.Current.World.RealTime;
        if (now - turn.Start >= manner.Rest)
            turn = new Turn(now, 0, now - turn.Start < QuickRepeat ? turn.Repeats + 1 : 0);
        if (turn.Plays++ < (isMultiSound ? manner.MaxOverlap : 1))
            _mixer.Play(new Cue(SoundFiles.Of(sound))
            {
                Pitch = manner.Pitches[turn.Repeats % manner.Pitches.Length],
                Delay = (turn.Plays - 1) * Stagger,
                IsTuned = manner.IsTuned,
                MusicShare = manner.MusicShare,
            });
    }

    public void PlaySkillSound(SkillName skill)
    {
        if (SoundFiles.Of(skill) is { } sound)
            PlaySound(sound);
    }

    /// <summary>Fades from the current music to this one, or to none. The same music just keeps playing.</summary>
    /// <param name="isDriven">Whether drums join in, as they do while the player fights.</param>
    public void PlayBGM(BGMType? music, bool isDriven = false)
    {
        (_bgmType, _isDriven) = (music, isDriven);
        UpdateMusic();
    }

    /// <summary>Replaces the music while the player is in a place with its own; null when he leaves it.</summary>
    public void Visit(BGMType? music)
    {
        _placeMusic = music;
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
        var music = _placeMusic ?? _bgmType;
        // The title tune returns now and then; on the title screen, the first area's does.
        (_mixer.Interlude, _mixer.IsMusicDriven) =
            (SoundFiles.Of(music is BGMType.Tuskel_Opening ? BGMType.Tuskel_Chapter_0 : BGMType.Tuskel_Opening), _isDriven);
        _mixer.Music = BGMOn && music is { } track ? SoundFiles.Of(track) : "";
    }

    /// <summary>When a sound last started, how often it was requested since, and its quick repeats so far.</summary>
    private record struct Turn(double Start, int Plays, int Repeats);
}
