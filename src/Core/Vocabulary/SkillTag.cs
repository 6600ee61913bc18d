namespace Quorvane.Core;

public enum SkillTag
{
    None = 0,
    Projectile = 1,
    Orbit = 2,
    AOE = 3,
    DOT = 4,
    Trigger = 5,
    Parabola = 6,
}
