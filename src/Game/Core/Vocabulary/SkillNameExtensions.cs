namespace Quorvane.Core;

public static class SkillNameExtensions
{
    public static string GetSkillName(this SkillName skill) => Lang.GetStringFromKey($"skill_{skill}");

    public static Sprite? GetSkillImage(this SkillName skill) => ImageUtil.GetSpriteFromAtlas(AtlasType.main, skill.ToString());

    public static bool IsWeaponSkill(this SkillName skill) =>
        skill is SkillName.Sword or SkillName.Arrow or SkillName.Shield or SkillName.Dagger;

    /// <summary>Whether the skill is one of the six enchantments of the weapon.</summary>
    public static bool IsUniqueSkill(this SkillName skill) => skill is
        SkillName.EnchantWeapon_Fire or SkillName.EnchantWeapon_Ice or SkillName.EnchantWeapon_Lightning
        or SkillName.EnchantWeapon_Wind or SkillName.EnchantWeapon_Light or SkillName.EnchantWeapon_Dark;
}
