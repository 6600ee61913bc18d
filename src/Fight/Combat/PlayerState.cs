namespace Quorvane.Combat;

/// <summary>A hero's progress in this battle.</summary>
public sealed class PlayerState
{
    /// <summary>Counted from 0.</summary>
    public int Level;

    public EquipmentKey WeaponKey;
    public Tier WeaponTier;
    public SkillName EquipWeaponType = SkillName.Sword;

    /// <summary>The weapon skill's cooldown before any bonus.</summary>
    public float WeaponBaseSpeed;

    /// <summary>Towards the next level.</summary>
    public BigNumber CurrentExp;

    public int CurrentLuckyCoin;
    public int MissionStartCount;
    public int MissionClearCount;
    public int UltimateUseCount;
    public bool KillBoss30Second;
    public readonly Dictionary<StatType, int> StatUpgradeLevels = [];
    public readonly Dictionary<SkillAttribute, int> MasteryPoints = [];
}
