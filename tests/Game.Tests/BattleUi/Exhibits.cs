using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

public sealed class BattleWithBoss : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(17, 20000, SkillName.Meteor, SkillName.FrozenOrb, SkillName.Thunderbolt, SkillName.Tornado, SkillName.BlackHole,
            SkillName.EscapePlan, SkillName.Ghost, SkillName.Purify);
        watched.RunUntil(() => watched.Battle.Enemies.Exists(enemy => enemy.Type == CharacterType.Monster_Boss));
        watched.Run(6);
        return watched.Screen;
    }
}

public sealed class BattleOfTheCrowd : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(22, 200,
            SkillName.Firebolt, SkillName.IceSpike, SkillName.LightningNova, SkillName.GaleForce, SkillName.DarkOrb, SkillName.ChainLightning);
        for (var index = 0; index < 120; index++)
            watched.Battle.Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Normal, 0, Flat.Direction(index * 27) * (6 + index % 9), 1, false);
        watched.RunUntil(() => watched.Battle.BerserkRemainTime > 0, 20);
        return watched.Screen;
    }
}

/// <summary>The star goals are listed beside the fight.</summary>
public sealed class GoalsOfChallenge : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(BattleContents.ChallengeMainStage, 9, 400, SkillName.Firebolt, SkillName.IceSpike, SkillName.Tornado);
        watched.RunUntil(() => watched.Battle.Enemies.Exists(static enemy => enemy.Type == CharacterType.Monster_Boss));
        watched.Run(3);
        return watched.Screen;
    }
}

public sealed class WonChallenge : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(BattleContents.ChallengeMainStage, 9, 400);
        watched.IsHeld = true;
        watched.Panel.ShowResult(new BattleResult(BattleContents.MainStage, true, true, 10, 20, WonBattle.Rewards()) { Stars = [0, 2] });
        return watched.Screen;
    }
}

/// <summary>Obelisks nobody has aimed at yet, and a stunned elite.</summary>
public sealed class HintToAim : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(2, 1, SkillName.Firebolt, SkillName.IceSpike);
        watched.RunUntil(() => watched.Battle.BattleWaveLevel >= 3);
        watched.Battle.SpawnLogic(2, 3, new Vector3(3, 0, 2), CharacterType.Monster_Elite, 0);
        watched.Run(1);
        watched.Battle.StunAllEnemies(20);
        watched.Run(0.25f);
        return watched.Screen;
    }
}

/// <summary>The player has targeted one of the crowd.</summary>
public sealed class HeroWhoAims : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(2, 1, SkillName.Firebolt);
        watched.RunUntil(() => watched.Battle.BattleWaveLevel >= 1);
        watched.Battle.StunAllEnemies(20);
        watched.Battle.Player!.AimedTarget = watched.Battle.Enemies.Find(static enemy => enemy is { Type: not CharacterType.Obelisk });
        watched.Run(0.05f);
        return watched.Screen;
    }
}

/// <summary>What a hero finds after breaking out of the ring.</summary>
public sealed class TreasureInTheField : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 1);
        watched.Run(2);
        watched.Battle.Spawn(nameof(MonsterKey.Chest), CharacterType.Object, 0, new Vector3(0, 0, -8), 1, false);
        watched.Battle.Spawn(nameof(MonsterKey.Chest), CharacterType.Object, 0, new Vector3(15, 0, 3), 1, false);
        watched.Run(0.05f);
        watched.IsHeld = true;
        watched.RunWithoutChoices(2);
        return watched.Screen;
    }
}

/// <summary>Shields that count hits, and a charge warning.</summary>
public sealed class SignsOfMonsters : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 1);
        watched.Run(2);
        watched.Battle.Spawn(nameof(MonsterKey.Monster_Shielder), CharacterType.Monster_Elite, 0, new Vector3(-4, 0, -5), 1.5f, false);
        watched.Battle.Spawn(nameof(MonsterKey.Monster_Shielder), CharacterType.Monster_Normal, 0, new Vector3(-5, 0, 1), 1, false);
        watched.Battle.Spawn(nameof(MonsterKey.Monster_ZombieKing), CharacterType.Monster_Elite, 0, new Vector3(5, 0, -9), 1.5f, false);
        watched.Run(0.45f);
        watched.IsHeld = true;
        watched.RunWithoutChoices(2);
        return watched.Screen;
    }
}

/// <summary>Beams and chains.</summary>
public sealed class BeamsOfAllKinds : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 1, SkillName.Laser, SkillName.JudgmentOfLight, SkillName.ChainLightning);
        watched.RunUntil(() => watched.Battle.Enemies.Count > 15, 40);
        watched.RunUntil(() => watched.Game.Hero.GetSkillController(SkillName.Laser) is Quorvane.Laser laser
            && laser.Lasers.Exists(static beam => beam.Object.IsActive), 20);
        watched.Run(0.3f);
        watched.IsHeld = true;
        watched.RunWithoutChoices(2);
        return watched.Screen;
    }
}

/// <summary>Its slot shows duration, then cooldown.</summary>
public sealed class SkillThatLasts : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 1, SkillName.Tornado, SkillName.OrbitalSatellites);
        watched.RunUntil(() => watched.Game.Hero.GetSkillController(SkillName.OrbitalSatellites)!.RemainChannelingTime is > 1 and < 4, 60);
        watched.IsHeld = true;
        return watched.Screen;
    }
}
