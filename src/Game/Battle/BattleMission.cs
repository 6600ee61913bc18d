namespace Quorvane.Battle;

/// <summary>A goal within a battle, optionally with a time limit and a reward.</summary>
public sealed class BattleMission(
    BattleManager battle, BattleMissionType type, BattleMissionRewardType reward, int goal, float timer, bool isShow)
{
    private static readonly Vector3 RewardOffset = new(0, 0, 10);

    public BattleMissionType Type { get; } = type;
    public BattleMissionRewardType RewardType { get; } = reward;

    /// <summary>0 for a mission that counts nothing.</summary>
    public int Goal { get; private set; } = goal;

    public int CurrentProgress { get; private set; }

    /// <summary>Time limit in seconds; 0 for none.</summary>
    public float Timer { get; } = timer;

    public float RemainTime { get; private set; } = timer;
    public bool IsShowMission { get; } = isShow;
    public bool IsComplete { get; private set; }

    public string Name => Type is >= BattleMissionType.MainBattle_Chall_0 and <= BattleMissionType.MainBattle_Chall_2
        ? ChallengeRules.MissionOf(battle.BattleLevel, Type - BattleMissionType.MainBattle_Chall_0).GetName()
        : Type.GetMissionName();

    /// <summary>Adds to the progress, or raises it to a higher value.</summary>
    public void UpdateProgress(int progress, bool isOverrideValue)
    {
        if (IsComplete || CurrentProgress >= Goal)
            return;
        CurrentProgress = isOverrideValue ? Math.Max(CurrentProgress, progress) : CurrentProgress + progress;
        if (CurrentProgress >= Goal)
            CompleteMission();
    }

    /// <summary>Lowers the goal when fewer targets are left than it needs.</summary>
    public bool ReduceGoalToRemainingTargets(int remainingTargets, bool allowCompletion)
    {
        if (IsComplete || remainingTargets < 0 || remainingTargets == 0 && !allowCompletion || CurrentProgress + remainingTargets >= Goal)
            return false;
        Goal = CurrentProgress + remainingTargets;
        if (remainingTargets == 0)
            CompleteMission();
        return true;
    }

    /// <summary>Counts down; false when time is up.</summary>
    internal bool Tick(float seconds)
    {
        if (Timer <= 0 || IsComplete)
            return true;
        RemainTime -= seconds;
        return RemainTime > 0;
    }

    private void CompleteMission()
    {
        IsComplete = true;
        var playerState = battle.Player!.PlayerState;
        playerState.KillBoss30Second |= Type == BattleMissionType.KillBoss;
        if (RewardType == BattleMissionRewardType.None)
            return;
        playerState.MissionClearCount++;
        battle.EndMission(this, Lang.K.main_panel_battle_missioncomplete(Name));
        GiveReward();
    }

    private void GiveReward()
    {
        if (RewardType == BattleMissionRewardType.MassiveExp)
        {
            battle.SetMassiveExp(battle.BattleWaveLevel * 10 + 10);
            return;
        }
        DropItemType? drop = RewardType switch
        {
            BattleMissionRewardType.SkillRoulette => DropItemType.Roulette,
            BattleMissionRewardType.SkillAugment => DropItemType.Augment,
            BattleMissionRewardType.SelectSkill_0 => DropItemType.BossSkillBox_0,
            BattleMissionRewardType.SelectSkill_1 => DropItemType.BossSkillBox_1,
            _ => null,
        };
        if (drop is { } item)
            battle.DropItem(item, battle.Player!.Position + RewardOffset, 1, false, true);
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
}
