namespace Quorvane.Core;

public static class SkillNameExtensions
{
    public static string GetSkillName(this SkillName skill) => Lang.GetStringFromKey($"skill_{skill}");

    public static bool IsWeaponSkill(this SkillName skill) =>
        skill is SkillName.Sword or SkillName.Arrow or SkillName.Shield or SkillName.Dagger;
}
