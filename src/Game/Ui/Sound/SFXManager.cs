using Engine.Sound;

namespace Quorvane.Ui;

/// <summary>The game's sounds and music, and the player's two switches for them. Silent until it gets a mixer.</summary>
public sealed class SFXManager : IBattleSound
{
    private const string BgmSettingKey = "key_setting_bgm";
    private const string EffectSettingKey = "key_setting_effect";

    /// <summary>Two of a kind begin so many seconds apart, else they would sound like one that is too loud.</summary>
    private const float Stagger = 0.04f;

    /// <summary>What comes again as soon as this may sound different each time.</summary>
    private const float QuickRepeat = 0.6f;

    private readonly Turn[] _turns = new Turn[Enum.GetValues<SFXType>().Length];
    private IMixer? _mixer;
    private BGMType? _bgmType = BGMType.Tuskel_Opening;
    private BGMType? _visited;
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

    /// <summary>Plays on that mixer from now on, beginning with the music last asked for.</summary>
    public void Attach(IMixer mixer)
    {
        _mixer = mixer;
        Tell();
    }

    /// <summary>One sound is heard once in a tenth of a second, or twice where it may overlap itself.</summary>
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

    /// <summary>Lets the present music fade away and this one begin, or none; asked for again, it goes on.</summary>
    /// <param name="isDriven">Whether drums join in, as they do while the player fights.</param>
    public void PlayBGM(BGMType? music, bool isDriven = false)
    {
        (_bgmType, _isDriven) = (music, isDriven);
        Tell();
    }

    /// <summary>What is heard instead while the player looks at a place with music of its own; none when he leaves it.</summary>
    public void Visit(BGMType? music)
    {
        _visited = music;
        Tell();
    }

    public static BGMType GetChapterBGM(int area) => ChapterArea.All[area].Music;

    public void SetBgm(bool isOn)
    {
        if (BGMOn == isOn)
            return;
        BGMOn = isOn;
        Preferences.Keep(BgmSettingKey, isOn);
        Tell();
    }

    public void SetEffect(bool isOn)
    {
        if (EffectOn == isOn)
            return;
        EffectOn = isOn;
        Preferences.Keep(EffectSettingKey, isOn);
    }

    private void Tell()
    {
        if (_mixer is null)
            return;
        var music = _visited ?? _bgmType;
        // The title's tune returns now and then; on the title itself the first area's does.
        (_mixer.Interlude, _mixer.IsMusicDriven) = (SoundFiles.Of(music is BGMType.Tuskel_Opening ? BGMType.Tuskel_Chapter_0 : BGMType.Tuskel_Opening), _isDriven);
        _mixer.Music = BGMOn && music is { } piece ? SoundFiles.Of(piece) : "";
    }

    /// <summary>When a sound was last let through, how often since then, and how often it has come again soon.</summary>
    private record struct Turn(double Start, int Plays, int Repeats);
}
