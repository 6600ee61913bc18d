using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>A short word that floats up from a fighter, such as "Missed" or "Stunned".</summary>
public readonly record struct FloatingWord(string TextKey, SKColor Color, float Size = 1)
{
    private static readonly SKColor Gray = new(128, 128, 128);
    private static readonly SKColor Cyan = new(0, 255, 255);

    public static readonly FloatingWord Invincible = new("main_invincible_attack", Cyan);
    public static readonly FloatingWord PhysicalImmunity = new("main_physical_immunity", Gray);
    public static readonly FloatingWord ElementalImmunity = new("main_elemental_immunity", Gray);
    public static readonly FloatingWord Absorbed = new("main_absorb_attack", Cyan);
    public static readonly FloatingWord Evaded = new("main_evade_attack", Gray);
    public static readonly FloatingWord Parried = new("main_parrying_attack", Gray);
    public static readonly FloatingWord Missed = new("main_miss_attack", Gray);
    public static readonly FloatingWord Countered = new("main_counter_attack", new SKColor(255, 0, 255));
    public static readonly FloatingWord ControlImmunity = new("main_cc_immunity", Gray, 0.5f);
    public static readonly FloatingWord Rooted = new("main_root", Cyan);
    public static readonly FloatingWord Frozen = new("main_freeze", Cyan);
    public static readonly FloatingWord Stunned = new("main_stun", Cyan);
    public static readonly FloatingWord Revived = new("main_revive", new SKColor(255, 235, 4));
}
