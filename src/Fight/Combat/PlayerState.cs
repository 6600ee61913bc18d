namespace Quorvane.Combat;

/// <summary>What a hero has come to in this battle.</summary>
public sealed class PlayerState
{
    /// <summary>Counted from 0.</summary>
    public int Level;

    public EquipmentKey WeaponKey;
    public Tier WeaponTier;
    public SkillName EquipWeaponType = SkillName.Sword;

    /// <summary>The cooldown of the weapon skill as it is defined.</summary>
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
