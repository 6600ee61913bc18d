using Quorvane.Ui;

namespace Quorvane.Battle;

/// <summary>Something to reach in a battle, perhaps within a time and for a reward.</summary>
public sealed class BattleMission(
    BattleManager battle, BattleMissionType type, BattleMissionRewardType reward, int goal, float timer, bool isShow)
{
    private static readonly Vector3 RewardPlace = new(0, 0, 10);

    public BattleMissionType type { get; } = type;
    public BattleMissionRewardType reward_type { get; } = reward;

    /// <summary>0 for a mission that counts nothing.</summary>
    public int goal { get; private set; } = goal;

    public int currentProgress { get; private set; }

    /// <summary>Seconds in all; 0 without a limit.</summary>
    public float timer { get; } = timer;

    public float RemainTime { get; private set; } = timer;
    public bool isShowMission { get; } = isShow;
    public bool isComplete { get; private set; }

    public string Name => type.GetMissionName();

    /// <summary>Adds to the progress, or raises it to a value that is higher.</summary>
    public void UpdateProgress(int progress, bool isOverrideValue)
    {
        if (isComplete || currentProgress >= goal)
            return;
        currentProgress = isOverrideValue ? Math.Max(currentProgress, progress) : currentProgress + progress;
        if (currentProgress >= goal)
            CompleteMission();
    }

    /// <summary>Lowers the goal when fewer targets are left than it needs.</summary>
    public bool ReduceGoalToRemainingTargets(int remainingTargets, bool allowCompletion)
    {
        if (isComplete || remainingTargets < 0 || remainingTargets == 0 && !allowCompletion || currentProgress + remainingTargets >= goal)
            return false;
        goal = currentProgress + remainingTargets;
        if (remainingTargets == 0)
            CompleteMission();
        return true;
    }

    /// <summary>Lets the time run; false when it is up.</summary>
    internal bool Tick(float seconds)
    {
        if (timer <= 0 || isComplete)
            return true;
        RemainTime -= seconds;
        return RemainTime > 0;
    }

    private void CompleteMission()
    {
        isComplete = true;
        if (battle.player is { } hero)
        {
            hero.playerState.missionClearCount++;
            hero.playerState.killBoss30Second |= type == BattleMissionType.KillBoss;
        }
        if (reward_type == BattleMissionRewardType.None)
            return;
        battle.EndMission(this, Lang.K.main_panel_battle_missioncomplete(Name));
        GiveReward();
    }

    private void GiveReward()
    {
        if (reward_type == BattleMissionRewardType.MassiveExp)
        {
            battle.SetMassiveExp(battle.battleWaveLevel * 10 + 10);
            return;
        }
        DropItemType? drop = reward_type switch
        {
            BattleMissionRewardType.SkillRoulette => DropItemType.Roulette,
            BattleMissionRewardType.SkillAugment => DropItemType.Augment,
            BattleMissionRewardType.SelectSkill_0 => DropItemType.BossSkillBox_0,
            BattleMissionRewardType.SelectSkill_1 => DropItemType.BossSkillBox_1,
            _ => null,
        };
        if (drop is { } item)
            battle.DropItem(item, battle.player!.Position + RewardPlace, 1, false, true);
    }
}

public enum BattleMissionType
{
    None = -1,
    MainBattle = 0,
    MainBattle_Sub = 1,
    MainBattle_Chall_0 = 2,
    MainBattle_Chall_1 = 3,
    MainBattle_Chall_2 = 4,
    Mine = 5,
    Catacomb = 6,
    Arsenal = 7,
    Goldtemple = 8,
    KillMonster = 9,
    KillElite = 10,
    KillBoss = 11,
}

public enum BattleMissionRewardType
{
    None = -1,
    SkillRoulette = 0,
    SkillAugment = 1,
    RainOfCoins = 2,
    MassiveExp = 3,
    SelectSkill_0 = 4,
    SelectSkill_1 = 5,
}

public static class BattleMissionTypeExtensions
{
    public static string GetMissionName(this BattleMissionType type) => type switch
    {
        BattleMissionType.Catacomb => Lang.K.main_battle_mission_mine(MonsterKey.Monster_SkeletonKing.GetMonsterName()),
        BattleMissionType.Mine => Lang.K.main_battle_mission_mine(MonsterKey.Monster_ZombieKing.GetMonsterName()),
        _ => Lang.GetStringFromKey("main_battle_mission_" + type.ToString().ToLowerInvariant()),
    };

    /// <summary>Whether the mission is what the battle is about, not one beside it.</summary>
    public static bool IsMain(this BattleMissionType type) => type is BattleMissionType.MainBattle or BattleMissionType.Mine
        or BattleMissionType.Catacomb or BattleMissionType.Arsenal or BattleMissionType.Goldtemple or BattleMissionType.KillBoss;
}
