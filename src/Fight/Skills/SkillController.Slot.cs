namespace Quorvane.Skills;

// What the battle panel shows of the skill; it reads these values every frame.
public abstract partial class SkillController
{
    /// <summary>Whether the skill has a slot in the battle panel; of augments only those for which one waits.</summary>
    public bool HasPanelSlot =>
        Battle?.BattleContents is not BattleContents.CoOp
        && SkillData.SkillCategory is not (SkillCategory.Ultimate or SkillCategory.Weapon or SkillCategory.EquipStone or SkillCategory.Buff)
        && (SkillData.Cooltime > 0 || SkillData.SkillCategory != SkillCategory.Augment && SkillData.GetSkillTriggerCount(Level, Owner) > 0);

    /// <summary>The highest tier among the skill and those that hang below it; colours the slot.</summary>
    public int SlotTier { get; private set; }

    /// <summary>How many cards of its line the owner has: the skill's own and all that hang below it.</summary>
    public int LineLevel { get; private set; }

    /// <summary>Rises with each cast; the slot flashes then.</summary>
    public int UseCount { get; private set; }

    protected void UIUseSkillAnimation() => UseCount++;
}
