namespace Quorvane.Combat;

/// <summary>What a hero has come to in this battle.</summary>
public sealed class PlayerState
{
    /// <summary>Counted from 0.</summary>
    public int level;

    public EquipmentKey weaponKey;
    public Tier weaponTier;
    public SkillName equipWeaponType = SkillName.Sword;

    /// <summary>The cooldown of the weapon skill as it is defined.</summary>
    public float weaponBaseSpeed;

    /// <summary>Towards the next level.</summary>
    public BigNumber currentEXP;

    public int currentLuckyCoin;
    public int missionStartCount;
    public int missionClearCount;
    public int ultimateUseCount;
    public bool killBoss30Second;
    public bool hasAugmentSkill;
    public readonly Dictionary<StatType, int> statUpgradeLevels = [];
    public readonly Dictionary<SkillAttribute, int> masteryPoints = [];
}
