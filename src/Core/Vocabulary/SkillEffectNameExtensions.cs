namespace Quorvane.Core;

public static class SkillEffectNameExtensions
{
    public static string GetEffectName(this SkillEffectName effect) => Lang.GetStringFromKey($"main_effect_{effect}");

    /// <summary>Effects without an icon of their own show the fallback for missing sprites.</summary>
    public static Sprite? GetEffectImage(this SkillEffectName effect) => ImageUtil.GetSpriteFromAtlas(AtlasType.main, effect switch
    {
        SkillEffectName.Debuff_Stun => "StunGun",
        SkillEffectName.Debuff_Freeze => "Ice_AttributeDamage",
        SkillEffectName.Debuff_Airborne => "Wind_AttributeDamage",
        SkillEffectName.Debuff_Root => "Swamp",
        _ => "",
    });
}
