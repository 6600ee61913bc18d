namespace Quorvane.Ui;

/// <summary>Which recording sounds for what, and how loud. Many of the game's sounds share one.</summary>
internal static class SoundFiles
{
    /// <summary>The first word that a sound's name contains decides.</summary>
    private static readonly (string Words, string File)[] Recordings =
    [
        ("ButtonBasic button_click", "click"),
        ("Popup_Open Menu_Open", "open"),
        ("Popup_Close", "close"),
        ("skill_book", "book"),
        ("ShowItemUI christmas_card", "card"),
        ("OpenGetReward halloween_result", "reward"),
        ("UI_Get halloween_drop", "get"),
        ("ui_soul_02", "orb"),
        ("StageClear", "victory"),
        ("UI_Success awakening_success slotmachine_end", "success"),
        ("Merge", "merge"),
        ("Success", "success"),
        ("Fail", "fail"),
        ("Levelup", "levelup"),
        ("powerup convertskill", "powerup"),
        ("Equip", "equip"),
        ("slotmachine_start", "reel"),
        ("title_sound", "title"),
        ("ult_tuskel useultimate HeavenSword", "ultimate"),
        ("BossSpawnStart", "boss"),
        ("goblin_start Summon", "wave"),
        ("roar throwbox goldrush Rage boss_w1c1", "roar"),
        ("boss_dead goblin_death arsenal_death library_dead raid_dead Colossus", "fall"),
        ("MonsterDead DoomHit", "pop"),
        ("Dead", "faint"),
        ("EarthQuake slam smash", "quake"),
        ("Meteor Hellfire explosion combination bigbang darkstrike_bomb", "explosion"),
        ("shield_fragment shield_bash shield_throw shieldrush weapon_defence", "shield"),
        ("ice_break Break_Barrier freeze shovel", "shatter"),
        ("freezing frost ice_ chill_ Blizzard IceNova IceCursy IceTornado snowstorm", "ice"),
        ("lightning volts sparks Zeus electric", "lightning"),
        ("fire flame", "fire"),
        ("BlackHole Corruption Evil Wither Silence bonesprit poison gost soul", "dark"),
        ("Heal Cleanse", "heal"),
        ("Holy ringoflight Endurance Immune Hermes", "light"),
        ("whirlwind spinningorb taunt", "wind"),
        ("Dagger double_thrust", "stab"),
        ("Sword_Hit MentleAttack", "hit"),
        ("sword melee boss_w1c2_attack boss_w1c4_attack", "slash"),
        ("Bow_Hit arrow_past", "arrowhit"),
        ("bow arrow shot range_attack", "arrow"),
        ("Dash Flash Miss", "dash"),
        ("Damaged bleeding", "hurt"),
        ("Spawn", "spawn"),
        ("boss_w1", "roar"),
        ("cast SkillUse", "cast"),
    ];

    private static readonly string[] Names = [.. Enum.GetNames<SFXType>().Select(static sound =>
        "SFX/" + Recordings.First(row => row.Words.Split(' ').Any(word => sound.Contains(word, StringComparison.OrdinalIgnoreCase))).File)];

    public static string Of(SFXType sound) => Names[(int)sound];

    public static string Of(BGMType music) => "BGM/" + music;

    public static float VolumeOf(SFXType sound) => sound switch
    {
        SFXType.Blizzard_Start => 0.3f,
        SFXType.Blizzard_Hit or SFXType.IceCursy_Hit or SFXType.Cleanse or SFXType.skill_sword_slash_01 or SFXType.powerup => 0.5f,
        SFXType.dungeon_goblin_range_attack or SFXType.dungeon_goblin_melee_attack => 0.4f,
        < SFXType.BossSpawnStart => 1,
        _ => 1.5f,
    };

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
