using Quorvane.Battle;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

public sealed class BattleWithBoss : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(17, 20000, SkillName.Meteor, SkillName.FrozenOrb, SkillName.Thunderbolt, SkillName.Tornado, SkillName.BlackHole);
        watched.RunUntil(() => watched.Battle.enemies.Exists(enemy => enemy.type == CharacterType.Monster_Boss));
        watched.RunUntil(() => false, 6);
        return watched.Screen;
    }
}

public sealed class BattleOfTheCrowd : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(12, 2000, SkillName.Firebolt, SkillName.IceSpike, SkillName.LightningNova, SkillName.GaleForce, SkillName.DarkOrb, SkillName.ChainLightning);
        watched.RunUntil(() => watched.Battle.enemies.Count > 60, 120);
        return watched.Screen;
    }
}

public sealed class LevelUp : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.enemies.Count > 30, 60);
        watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup) { Tiers = [(int)Tier.A] });
        return watched.Screen;
    }
}
