namespace Quorvane.Tests.Combat;

public sealed class CrowdControlTests : IDisposable
{
    private const SkillEffectName Stun = SkillEffectName.Debuff_Stun;

    private readonly BattleField _battle = new() { IsShown = true };

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void Repeated_stuns_weaken_until_they_are_forgotten()
    {
        var enemy = _battle.AddEnemy();
        Assert.Equal([2f, 2f, 1.4f, 0.98f], Enumerable.Range(0, 4).Select(_ => StunFor2Seconds()));
        _battle.Run(15.1f);
        Assert.Equal(2, StunFor2Seconds(), 3);

        float StunFor2Seconds()
        {
            Assert.True(enemy.AddCCState(null, Stun, 2));
            Assert.True(enemy.IsCCStopBehavior);
            var seconds = MathF.Round(enemy.CCState[Stun].Duration, 3);
            _battle.Run(2.1f);
            Assert.False(enemy.IsCCStopMove);
            return seconds;
        }
    }

    [Theory]
    [InlineData(Stun, true, true)]
    [InlineData(SkillEffectName.Debuff_Freeze, true, true)]
    [InlineData(SkillEffectName.Debuff_Knockback, true, true)]
    [InlineData(SkillEffectName.Debuff_Airborne, true, true)]
    [InlineData(SkillEffectName.Debuff_Root, false, true)]
    public void Each_control_stops_only_what_it_should(SkillEffectName control, bool stopsAll, bool stopsMoving)
    {
        var enemy = _battle.AddEnemy();
        Assert.True(enemy.AddCCState(null, control, 1));
        Assert.Equal((stopsAll, stopsMoving), (enemy.IsCCStopBehavior, enemy.IsCCStopMove));
    }

    [Theory]
    [InlineData(0.5f, 1f)]
    [InlineData(1f, 0f)]
    [InlineData(-1f, 2f)]
    public void Resistance_shortens_controls(float resistance, float expected)
    {
        var enemy = _battle.AddEnemy();
        enemy.Stats.SetStat(StatType.ResistHardCC, resistance);
        Assert.Equal(expected > 0, enemy.AddCCState(null, Stun, 2));
        Assert.Equal(expected > 0, enemy.HasCC(Stun));
        if (expected > 0)
            Assert.Equal(expected, enemy.CCState[Stun].Duration, 3);
        Assert.False(enemy.AddCCState(null, Stun, expected / 2));
    }

    [Fact]
    public void Immune_fighters_say_so_and_force_still_moves_them()
    {
        var enemy = _battle.AddEnemy();
        enemy.ControlImmunities = 1;
        Assert.False(enemy.AddCCState(null, Stun, 1));
        Assert.Equal(["main_cc_immunity"], _battle.Calls);
        enemy.KnockBack(null, Vector3.UnitX, 1, true);
        _battle.Run(1.1f);
        Assert.Equal(8, enemy.Position.X, 2);
        Assert.True(_battle.AddHero().AddCCState(null, Stun, 1));
    }

    [Fact]
    public void Knock_back_is_shorter_for_repeats_and_elites_and_stops_at_the_edge()
    {
        var enemy = _battle.AddEnemy(x: 0);
        var boss = _battle.AddEnemy(CharacterType.Monster_Boss, x: 0, z: 5);
        var edgeEnemy = _battle.AddEnemy(x: 46, z: 0);
        foreach (var pushed in _battle.Enemies)
            pushed.KnockBack(null, Vector3.UnitX, 1);
        _battle.Run(1.2f);
        enemy.KnockBack(null, Vector3.UnitX, 1);
        _battle.Run(1.2f);
        Assert.Equal((8.5f, 2.5f, 48f), (MathF.Round(enemy.Position.X, 2), MathF.Round(boss.Position.X, 2), MathF.Round(edgeEnemy.Position.X, 2)));

        // In co-op, knockback moves nobody.
        _battle.BattleContents = BattleContents.CoOp;
        edgeEnemy.KnockBack(null, -Vector3.UnitX, 1, true);
        _battle.Run(1.2f);
        Assert.Equal(48, edgeEnemy.Position.X, 2);
    }

    [Fact]
    public void Nearby_enemies_are_thrown_back_farther()
    {
        var hero = _battle.AddHero();
        Character[] crowd = [_battle.AddEnemy(), _battle.AddEnemy(x: 9), _battle.AddEnemy(x: 13)];
        hero.Enemies.AddRange(crowd);
        hero.KnockbackNearEnemies(1, true);
        _battle.Run(1.2f);
        Assert.Equal([7.2f, 9.8f, 13], crowd.Select(static enemy => MathF.Round(enemy.Position.X, 1)));
    }

    [Fact]
    public void Thrown_fighters_go_up_and_come_down()
    {
        var enemy = _battle.AddEnemy();
        enemy.Airborne(null, 1, 1);
        _battle.Run(0.5f);
        Assert.InRange(enemy.Graphic.LocalPosition.Y, 2.3f, 2.5f);
        enemy.Airborne(null, 9, 9);
        _battle.Run(0.6f);
        Assert.Equal(0, enemy.Graphic.LocalPosition.Y);
        Assert.False(enemy.IsCCStopBehavior);
    }

    [Fact]
    public void A_frozen_body_stands_still_and_thaws()
    {
        var enemy = _battle.AddEnemy();
        enemy.AddCCState(null, SkillEffectName.Debuff_Freeze, 1);
        enemy.SetMaterialState(Material_State.Burn, false);
        Assert.Equal((0f, Material_State.Freeze), (enemy.Animator.Speed, enemy.BaseModelMat.State));
        _battle.Run(1.1f);
        Assert.Equal((1f, Material_State.None), (enemy.Animator.Speed, enemy.BaseModelMat.State));
    }
}
