using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Battle;

public sealed class BattleSoundTests
{
    [Fact]
    public void What_happens_in_a_battle_is_heard()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { Sound = SFXManager.Instance };
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 2);

        // Enemies reach a weak hero; a strong one with spells wins.
        game.Hero.Stats.SetBaseStat(StatType.Hp, 100_000_000);
        game.Run(90);
        game.Hero.Stats.SetBaseStat(StatType.Attack, 1000);
        foreach (var skill in (SkillName[])[SkillName.Firebolt, SkillName.ChainLightning, SkillName.IceSpike])
            game.Hero.AddSkill(skill, 1);
        game.Run(3000, () => battle.Result is not null);

        string[] expected = ["hit", "fire", "lightning", "ice", "hurt", "pop", "topple", "orb", "get", "levelup", "wave", "boss", "fall", "victory"];
        Assert.Empty(expected.Except(recorder.Played));
        // Each boss has its own music, which stops before the victory.
        Assert.Equal(recorder.Played.Count(static sound => sound == "boss"), panel.Music.Count(static music => music is BattleMusic.Boss));
        Assert.Equal([BattleMusic.None, BattleMusic.Peace], panel.Music[^2..]);
    }

    [Fact]
    public void Bosses_are_heard_before_and_when_they_strike()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { Sound = SFXManager.Instance };
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        game.Start<RuneDungeonBattleManager>(BattleContents.Rune, 0);
        game.Hero.Invincibilities++;
        game.Run(90);
        Assert.Empty(((string[])["roar", "cast", "explosion"]).Except(recorder.Played));
    }
}
