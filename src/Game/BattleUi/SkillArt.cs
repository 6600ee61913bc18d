namespace Quorvane.BattleUi;

/// <summary>Pictures of skills as their owner sees them.</summary>
internal static class SkillArt
{
    public static string IconFor(this SkillData skill, Player? owner) => owner is null
        ? SkillIcons.NameOf(skill)
        : SkillIcons.NameOf(skill, owner.GetEquipStoneTier(skill.SkillKey), owner.PlayerState.WeaponKey.ToString());
}
