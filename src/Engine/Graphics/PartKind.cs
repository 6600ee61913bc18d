namespace Engine.Graphics;

/// <summary>What a part of a fighter is, which decides how the motions move it.</summary>
[Flags]
public enum PartKind
{
    Other = 0,
    Shadow = 1,
    Cape = 2,
    ArmBack = 4,
    LegBack = 8,
    LegFront = 16,
    Body = 32,
    Weapon = 64,
    ArmFront = 128,
    Head = 256,

    /// <summary>Eyes that can look around.</summary>
    Gaze = 512,
    Arms = ArmBack | ArmFront | Weapon,
}
