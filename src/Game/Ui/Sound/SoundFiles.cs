namespace Quorvane.Ui;

/// <summary>Which file sounds for what, and how loud.</summary>
internal static class SoundFiles
{
    private static readonly string[] _names = [.. Enum.GetValues<SFXType>().Select(static sound => $"SFX/{(int)sound:000}_SFX_{sound}")];

    public static string Of(SFXType sound) => _names[(int)sound];

    public static string Of(BGMType music) => "BGM/" + music;

    public static float VolumeOf(SFXType sound) => sound switch
    {
        SFXType.Blizzard_Start => 0.3f,
        SFXType.Blizzard_Hit or SFXType.IceCursy_Hit or SFXType.Cleanse or SFXType.skill_sword_slash_01 or SFXType.powerup => 0.5f,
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
        SkillName.Chill or SkillName.IceSpike => SFXType.IceTornade,
        _ => null,
    };
}
