namespace Quorvane.Skills;

// What the battle panel shows of the skill; it reads these values every frame.
public abstract partial class SkillController
{
    /// <summary>Whether the skill has a slot in the battle panel; augments only if they have a cooldown.</summary>
    public bool HasPanelSlot =>
        Battle?.BattleContents is not BattleContents.CoOp
        && SkillData.SkillCategory is not (SkillCategory.Ultimate or SkillCategory.Weapon or SkillCategory.EquipStone or SkillCategory.Buff)
        && (SkillData.Cooltime > 0 || SkillData.SkillCategory != SkillCategory.Augment && SkillData.GetSkillTriggerCount(Level, Owner) > 0);

    /// <summary>The highest tier among the skill and its children; colors the slot.</summary>
    public int SlotTier { get; private set; }

    /// <summary>How many cards the owner has of this skill and its children.</summary>
    public int LineLevel { get; private set; }

    /// <summary>Each increase makes the slot flash.</summary>
    public int UseCount { get; private set; }

    /// <summary>Flashes the skill's slot.</summary>
    protected void UIUseSkillAnimation() => UseCount++;
}
