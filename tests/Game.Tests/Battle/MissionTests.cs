namespace Quorvane.Tests.Battle;

public class MissionTests
{
    [Fact]
    public void Missions_are_completed_once_or_fail_in_time()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        var kill = battle.AddBattleMission(BattleMissionType.KillElite, BattleMissionRewardType.SkillAugment, 5, 2, true);
        var late = battle.AddBattleMission(BattleMissionType.KillMonster, BattleMissionRewardType.SkillAugment, 5, 2, true);

        kill.UpdateProgress(3, true);
        kill.UpdateProgress(2, true);
        Assert.Equal(3, kill.CurrentProgress);
        Assert.False(kill.ReduceGoalToRemainingTargets(2, false));
        Assert.False(kill.ReduceGoalToRemainingTargets(0, false));
        Assert.True(kill.ReduceGoalToRemainingTargets(0, true));
        kill.UpdateProgress(9, false);
        Assert.Equal((true, 3, 1, 2), (kill.IsComplete, kill.Goal, game.Hero.PlayerState.MissionClearCount, game.Hero.PlayerState.MissionStartCount));
        Assert.Single(battle.DropItems, item => item.Type == DropItemType.Augment);

        game.Run(4);
        Assert.DoesNotContain(late, battle.Missions);
        battle.GetBattleMission(BattleMissionType.MainBattle)!.UpdateProgress(99, true);
        Assert.Equal(1, game.Hero.PlayerState.MissionClearCount);
    }

    [Fact]
    public void Currencies_are_won_when_they_drop_and_orbs_when_they_arrive()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        battle.DropItem(DropItemType.Gold, new Vector3(5, 0, 0), 5, true, false);
        battle.DropItem(DropItemType.Gold, new Vector3(5, 0, 0), 7, true, false);
        battle.DropItem(DropItemType.Gem, new Vector3(9, 0, 0), 2, true, false);
        battle.DropItem(DropItemType.EquipStone, new Vector3(9, 0, 0), 4, true, false);
        battle.DropItem(DropItemType.LuckyCoin, new Vector3(1, 0, 0), 3, true, false);
        battle.DropItem(DropItemType.LuckyCoin, new Vector3(9, 0, 0), 3, true, false);
        Assert.Equal((12, 2, 4), (battle.DropRewards[CurrencyType.Gold], battle.DropRewards[CurrencyType.Gem], battle.DropRewards[CurrencyType.EquipStone]));
        Assert.Equal(0, game.Hero.PlayerState.CurrentLuckyCoin);

        game.Run(4);

        Assert.Equal(3, game.Hero.PlayerState.CurrentLuckyCoin);
        Assert.Equal(5, battle.DropItems.Count);
    }
}
