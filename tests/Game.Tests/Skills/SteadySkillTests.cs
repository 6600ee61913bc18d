namespace Quorvane.Tests.Skills;

public sealed class SteadySkillTests
{
    /// <summary>The hero has random cards, and some that speed up all others. He falls and revives once.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Skills_keep_their_pace_through_a_battle(int seed)
    {
        using var game = new HeadlessGame(seed) { Dodges = false };
        using var panel = new PanelStub();
        IRule[] rules = [new SteadySkills()];
        var referee = new Referee(() => $"{BattleManager.Instance!.BattleElapsedTime:0} s with {string.Join(' ', game.Hero.OwnSkills.Keys)}") { Rules = rules };
        game.AfterFrame = referee.CheckRules;
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 9);
        battle.SetAutoPlayMode(true);
        game.Hero.Stats.SetBaseStat(StatType.Hp, 1e9f);
        game.Hero.Stats.CurrentHp = 1e9f;
        foreach (var skill in new[] { SkillName.Firebolt, SkillName.MagicOverload, SkillName.Sanctuary, SkillName.Pile })
            game.Hero.AddSkill(skill, 1);
        game.Run(240, () =>
        {
            if (battle.BattleElapsedTime > 60 && battle.ReviveAdCount > 0)
            {
                game.Hero.Dead(null, null, true);
                battle.ReviveAd();
            }
            return battle.IsBattleEnd;
        });
        Assert.True(referee.Findings.Count == 0, string.Join('\n', referee.Findings));
        Assert.True(battle.BattleElapsedTime > 180, $"{battle.BattleElapsedTime}");
    }
}
