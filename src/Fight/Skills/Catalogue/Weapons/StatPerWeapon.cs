namespace Quorvane.Skills;

/// <summary>Grants one stat per weapon object while the hero wields that weapon.</summary>
public abstract class StatPerWeapon(SkillName weapon, StatType stat, float baseValue = 0) : SkillController
{
    private int _prevWeaponCount;

    public override ShownValue[] ShownValues => [ValueOf(stat), ShownValue.Share(baseValue)];

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owner is not Player { PlayerState: var state } || state.EquipWeaponType != weapon)
            return;
        var count = Owner.WeaponSkill?.Weapons.Count ?? 0;
        if (count == _prevWeaponCount)
            return;
        _prevWeaponCount = count;
        ApplySkillStat(Owner, stat, count, true, baseValue);
    }
}
