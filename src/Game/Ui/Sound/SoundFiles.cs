using static Quorvane.Ui.PlaybackStyle;

namespace Quorvane.Ui;

/// <summary>Maps the game's sounds to recordings, which many of them share.</summary>
internal static class SoundFiles
{
    /// <summary>The first word found in a sound's name decides. Without one, the recording has the sound's own name.</summary>
    private static readonly (string Words, string File, PlaybackStyle Style)[] Recordings =
    [
        ("ButtonBasic button_click", "click", Plain),
        ("Refused", "refused", Plain),
        ("Purchase", "tick", Climb),
        ("Countdown", "count", Chord),
        ("UltimateReady", "ready", Chord),
        ("LowHealth", "danger", Alarm),
        ("Popup_Open Menu_Open", "open", Plain),
        ("Popup_Close", "close", Plain),
        ("skill_book", "book", Chord),
        ("ShowItemUI christmas_card", "card", Chord),
        ("OpenGetReward halloween_result", "reward", Chord),
        ("UI_Get halloween_drop", "get", Climb),
        ("ui_soul_02", "orb", Climb),
        ("StageClear", "victory", Jingle),
        ("UI_Success awakening_success slotmachine_end", "success", Chord),
        ("Merge", "merge", Chord),
        ("Success", "success", Chord),
        ("Defeat", "defeat", Jingle),
        ("Fail", "missed", Chord),
        ("Levelup title_sound", "levelup", Chord),
        ("powerup convertskill", "powerup", Chord),
        ("Equip", "equip", Plain),
        ("slotmachine_start", "reel", Plain),
        ("WheelPeg", "peg", Ratchet),
        ("useultimate", "charge", Warning),
        ("ult_tuskel HeavenSword", "blow", Warning),
        ("BossSpawnStart", "boss", Warning),
        ("goblin_start Summon", "wave", Chord),
        ("skill_02_run", "charger", Gust),
        ("roar throwbox goldrush Rage boss_w1c1", "roar", Noise),
        ("boss_dead goblin_death arsenal_death library_dead raid_dead Colossus", "fall", Warning),
        ("EliteDead", "topple", Noise),
        ("MonsterDead DoomHit", "pop", Noise),
        ("Dead", "faint", Warning),
        ("EarthQuake slam smash Meteor Hellfire explosion combination bigbang darkstrike_bomb", "explosion", Noise),
        ("shield_fragment shield_bash shield_throw shieldrush weapon_defence", "shield", Noise),
        ("ice_break Break_Barrier freeze shovel", "shatter", Noise),
        ("freezing frost ice_ chill_ Blizzard IceNova IceCursy IceTornado snowstorm", "ice", Chord),
        ("lightning volts sparks Zeus electric", "lightning", Noise),
        ("fire flame", "fire", Noise),
        ("BlackHole Corruption Evil Wither Silence bonesprit poison gost soul", "dark", Noise),
        ("Heal Cleanse", "heal", Chord),
        ("Holy ringoflight Endurance Immune Hermes", "light", Chord),
        ("spinningorb", "tap", Noise),
        ("whirlwind taunt", "wind", Gust),
        ("Dagger double_thrust", "stab", Noise),
        ("Sword_Hit MentleAttack", "hit", Noise),
        ("melee", "swipe", Noise),
        ("boss_w1c2_attack boss_w1c4_attack", "swing", Noise),
        ("sword", "slash", Noise),
        ("Bow_Hit arrow_past", "arrowhit", Noise),
        ("range_attack", "shot", Noise),
        ("bow arrow shot", "arrow", Noise),
        ("Dash Flash Miss", "dash", Noise),
        ("Damaged bleeding", "hurt", Noise),
        ("Spawn", "spawn", Noise),
        ("boss_w1", "roar", Noise),
        ("cast SkillUse", "cast", Noise),
    ];

    private static readonly (string File, PlaybackStyle Style)[] RecordingBySound = [.. Enum.GetNames<SFXType>().Select(static sound =>
        Recordings.Append((Words: sound, File: sound.ToLowerInvariant(), Style: Plain))
            .First(row => row.Words.Split(' ').Any(word => sound.Contains(word, StringComparison.OrdinalIgnoreCase))))
        .Select(static row => ("SFX/" + row.File, row.Style))];

    public static string Of(SFXType sound) => RecordingBySound[(int)sound].File;

    public static PlaybackStyle StyleOf(SFXType sound) => RecordingBySound[(int)sound].Style;

    public static string Of(BGMType music) => "BGM/" + music;

    /// <summary>The sound of a basic skill's hit; most skills bring their own.</summary>
    public static SFXType? Of(SkillName skill) => skill switch
    {
        SkillName.Sword => SFXType.Sword_Hit,
        SkillName.Arrow => SFXType.Bow_Hit,
        SkillName.Shield => SFXType.skill_shield_fire_shield_fragment_01,
        SkillName.Dagger or SkillName.Dagger_Evolve => SFXType.Dagger_Hit,
        SkillName.Burn or SkillName.Firebolt => SFXType.Fireball_Hit,
        SkillName.Chill or SkillName.IceSpike => SFXType.IceTornado,
        _ => null,
    };
}
