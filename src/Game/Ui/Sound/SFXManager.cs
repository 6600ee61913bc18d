using Engine.Sound;

namespace Quorvane.Ui;

/// <summary>The game's sounds and music, and the player's two switches for them. Silent until it gets a mixer.</summary>
public sealed class SFXManager : IBattleSound
{
    private const string BgmSettingKey = "key_setting_bgm";
    private const string EffectSettingKey = "key_setting_effect";
    private const float EffectVolume = 0.7f;
    private const float MusicVolume = 0.3f;
    private const float SfxDuplicateBlockTime = 0.1f;
    private const int MaxSameMultiSfxCount = 2;
    private const int AreasWithOwnMusic = 10;
    private const int LastArea = 14;

    /// <summary>What comes again as soon as this sounds a little different each time.</summary>
    private const float QuickRepeat = 0.6f;

    private static readonly int Count = Enum.GetValues<SFXType>().Length;

    private readonly (double Start, int Plays)[] _windows = new (double, int)[Count];
    private IMixer? _mixer;
    private BGMType _bgmType;
    private bool _isFighting;

    public SFXManager()
    {
        Array.Fill(_windows, (double.NegativeInfinity, 0));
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
        (mixer.EffectVolume, mixer.MusicVolume) = (EffectVolume, MusicVolume);
        Tell();
    }

    /// <summary>One sound is heard once in a tenth of a second, or twice where it may overlap itself.</summary>
    public void PlaySound(SFXType sound, bool isMultiSound = false)
    {
        if (_mixer is not null && EffectOn && TakeTurn(sound, isMultiSound ? MaxSameMultiSfxCount : 1, out var isRepeated))
            _mixer.Play(SoundFiles.Of(sound), SoundFiles.VolumeOf(sound), isRepeated);
    }

    public void PlaySkillSound(SkillName skill)
    {
        if (SoundFiles.Of(skill) is { } sound)
            PlaySound(sound);
    }

    /// <summary>Lets the present music fade into this one; asked for again, it goes on.</summary>
    public void PlayBGM(BGMType music)
    {
        _bgmType = music;
        Tell();
    }

    /// <summary>Drums join the music of a chapter while the player fights, and leave it in the lobby.</summary>
    public void SetFight(bool isFighting)
    {
        _isFighting = isFighting;
        Tell();
    }

    /// <summary>The last areas lead back to the first tunes, until the hero is home.</summary>
    public static BGMType GetChapterBGM(int area) =>
        BGMType.Tuskel_Chapter_0 + Math.Clamp(area < AreasWithOwnMusic ? area : LastArea - area, 0, AreasWithOwnMusic - 1);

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
        if (_mixer is not null)
            (_mixer.Music, _mixer.IsMusicDriven) = (BGMOn ? SoundFiles.Of(_bgmType) : "", _isFighting);
    }

    private bool TakeTurn(SFXType sound, int most, out bool isRepeated)
    {
        isRepeated = false;
        if (!Enum.IsDefined(sound))
            return false;
        ref var window = ref _windows[(int)sound];
        var now = Session.Current.World.RealTime;
        isRepeated = now - window.Start < QuickRepeat;
        if (now - window.Start >= SfxDuplicateBlockTime)
            window = (now, 0);
        return window.Plays++ < most;
    }
}
