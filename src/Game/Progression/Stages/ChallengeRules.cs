namespace Quorvane.Progression;

/// <summary>The special mission of a challenge.</summary>
public enum ChallengeModeQuestType
{
    StageClear = 0,
    StagePerfectClear = 1,
    StageClearOverHalfHp = 2,
    FireClear = 3,
    IceClear = 4,
    LightningClear = 5,
    WindClear = 6,
    LightClear = 7,
    DarkClear = 8,
    NoUltimateClear = 9,
    AllMissionClear = 10,
    DefeatBoss30secondClear = 11,
    SwordClear = 12,
    ShieldClear = 13,
    DaggerClear = 14,
    BowClear = 15,
}

/// <summary>Which mission each challenge has, and which of its three stars a victory earns.</summary>
public static class ChallengeRules
{
    public const float QuickBossKillTime = 30;

    private const int FirstMission = (int)ChallengeModeQuestType.StageClearOverHalfHp;
    private const int MissionCount = (int)ChallengeModeQuestType.BowClear - FirstMission + 1;

    public static ChallengeModeQuestType MissionOf(int stage) => (ChallengeModeQuestType)(FirstMission + stage % MissionCount);

    /// <summary>What each of a challenge's three stars asks for.</summary>
    public static ChallengeModeQuestType MissionOf(int stage, int star) => star switch
    {
        0 => ChallengeModeQuestType.StageClear,
        1 => MissionOf(stage),
        _ => ChallengeModeQuestType.StagePerfectClear,
    };

    public static string GetName(this ChallengeModeQuestType mission) => Lang.GetStringFromKey("ChallengeModeQuestType_" + mission);

    /// <summary>The weapon that a challenge requires, if any.</summary>
    public static SkillName? WeaponFor(int stage) => MissionOf(stage) switch
    {
        ChallengeModeQuestType.SwordClear => SkillName.Sword,
        ChallengeModeQuestType.ShieldClear => SkillName.Shield,
        ChallengeModeQuestType.DaggerClear => SkillName.Dagger,
        ChallengeModeQuestType.BowClear => SkillName.Arrow,
        _ => null,
    };

    public static bool RequiresQuickBossKill(int stage) => MissionOf(stage) == ChallengeModeQuestType.DefeatBoss30secondClear;

    /// <summary>0 for the victory, 1 for its mission, 2 for ending at full health.</summary>
    public static int[] EarnedStars(int stage, Player hero)
    {
        List<int> stars = [0];
        if (WeaponFor(stage) is { } weapon ? hero.PlayerState.EquipWeaponType == weapon : IsMet(MissionOf(stage), hero))
            stars.Add(1);
        if (hero.Stats.CurrentHp >= hero.Stats.GetStat(StatType.Hp))
            stars.Add(2);
        return [.. stars];
    }

    private static bool IsMet(ChallengeModeQuestType mission, Player hero) => mission switch
    {
        ChallengeModeQuestType.StageClearOverHalfHp => hero.Stats.CurrentHp >= hero.Stats.GetStat(StatType.Hp) / 2,
        ChallengeModeQuestType.FireClear => HasSkill(hero, SkillName.Meteor),
        ChallengeModeQuestType.IceClear => HasSkill(hero, SkillName.FrozenOrb),
        ChallengeModeQuestType.LightningClear => HasSkill(hero, SkillName.LightningStorm),
        ChallengeModeQuestType.WindClear => HasSkill(hero, SkillName.Hurricane),
        ChallengeModeQuestType.LightClear => HasSkill(hero, SkillName.JudgmentOfLight),
        ChallengeModeQuestType.DarkClear => HasSkill(hero, SkillName.BlackHole),
        ChallengeModeQuestType.NoUltimateClear => hero.PlayerState.UltimateUseCount == 0,
        ChallengeModeQuestType.AllMissionClear => hero.PlayerState.MissionClearCount >= hero.PlayerState.MissionStartCount,
        ChallengeModeQuestType.DefeatBoss30secondClear => hero.PlayerState.KillBoss30Second,
        _ => false,
    };

    private static bool HasSkill(Player hero, SkillName skill) => hero.GetSkillController(skill) is not null;
}
