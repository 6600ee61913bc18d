namespace Quorvane.Tests.Battle;

public sealed class BerserkTests
{
    [Fact]
    public void A_crowd_that_stays_large_goes_berserk_after_a_warning()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 25);
        game.Run(2);
        game.Hero.Invincibilities++;
        // A rush is meant to be a crowd.
        while (!battle.IsRushOrEliteWave)
            battle.BattleWaveLevel++;
        SpawnCrowd();
        game.Run(10);
        Assert.Equal(0, battle.BerserkRemainTime);
        battle.KillAllMonster(false);
        battle.BattleWaveLevel = 0;

        SpawnCrowd();
        game.Run(10);
        Assert.InRange(battle.BerserkRemainTime, 20, 30);
        battle.KillAllMonster(false);
        game.Run(0.1f);
        Assert.Equal((0, false), (battle.BerserkRemainTime, battle.IsBerserkMode));

        SpawnCrowd();
        game.Run(36);
        battle.KillAllMonster(false);
        game.Run(0.1f);
        Assert.True(battle.IsBerserkMode);

        void SpawnCrowd()
        {
            for (var i = 0; i < 110; i++)
                battle.Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Normal, 0, Flat.Direction(i * 6) * 12, 1, false);
        }
    }
}
