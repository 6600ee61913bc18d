namespace Quorvane.Skills;

/// <summary>Gives one stat for each weapon object in the air, while the hero wears that weapon.</summary>
public abstract class StatPerWeapon(SkillName weapon, StatType stat, float baseValue = 0) : SkillController
{
    private int prevWeaponCount;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (owner is not Player { playerState: var state } || state.equipWeaponType != weapon)
            return;
        var count = owner.weaponSkill?.weapons.Count ?? 0;
        if (count == prevWeaponCount)
            return;
        prevWeaponCount = count;
        ApplySkillStat(owner, stat, count, true, baseValue);
    }
}
