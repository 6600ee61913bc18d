namespace Quorvane.Tests.Combat;

public sealed class PlayerTests : IDisposable
{
    private readonly BattleField _battle = new();
    private readonly Player _hero;

    public PlayerTests() => _hero = _battle.AddHero();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void WalksWhereThePlayerPointsAndStaysInTheField()
    {
        (_hero.isPressedJoystick, _hero.joystickDragDir) = (true, Vector3.UnitX);
        _battle.Run(1);
        Assert.Equal(0, _hero.Position.X);
        _battle.moveMode = true;
        _battle.Run(1);
        Assert.Equal(5, _hero.Position.X, 1);
        Assert.True(_hero.animator.IsMirrored);
        _battle.moveLimitRange = 20;
        _battle.Run(2);
        Assert.Equal(9.5f, _hero.Position.X, 2);
        _hero.AddCCState(null, SkillEffectName.Debuff_Root, 1);
        _hero.joystickDragDir = -Vector3.UnitX;
        _battle.Run(0.9f);
        Assert.Equal(9.5f, _hero.Position.X, 2);
    }

    [Fact]
    public void TouchHurtsTheHeroAndThrowsTheEnemyBack()
    {
        var enemy = _battle.AddEnemy(x: 0.8f);
        _battle.Run(1.1f);
        Assert.Equal(990, _hero.stats.currentHP);
        Assert.Equal(5.8f, enemy.Position.X, 2);
        Assert.Equal(1, enemy.attackCount);
    }

    [Fact]
    public void NoticesEnemiesAroundItAndForgetsThem()
    {
        var near = _battle.AddEnemy(x: 11);
        _battle.AddEnemy(x: 30);
        _battle.Run(0.04f);
        Assert.Equal([near], _hero.enemies);
        near.Object.Position = new Vector3(40, 0, 0);
        _battle.Run(0.04f);
        Assert.Empty(_hero.enemies);
    }

    [Fact]
    public void ExperienceRunsInByHalvesAndEndsWithALevel()
    {
        _hero.stats.SetStat(StatType.ExpGain, 0.5f);
        for (var i = 0; i < 4; i++)
            _hero.AddExp(0.25f);
        var counts = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            _battle.Run(0.02f);
            counts.Add(_hero.exp_queue.Count);
        }
        Assert.Equal([2, 1, 0], counts);
        Assert.Equal(1.5, _hero.GetCurrentEXP().ToDouble(), 3);
        _hero.AddExp(2);
        _hero.AddExp(1);
        _battle.Run(0.02f);
        Assert.Equal((1, 1), (_hero.playerState.level, _hero.exp_queue.Count));
        _battle.Run(0.3f);
        Assert.InRange(_battle.World.TimeScale, 0.1f, 0.9f);
        _battle.Run(0.3f);
        Assert.Equal(0, _battle.World.TimeScale);
        Assert.Equal(["quest ReachCombatLevel 1", "cards 3"], _battle.Told);
    }

    [Fact]
    public void UltimateFreezesTheBattleAndWaitsForPopups()
    {
        var fired = 0;
        var ultimate = DamageTests.Give(_hero, SkillName.Ult_Tuskel);
        ultimate.skillData.skillCategory = SkillCategory.Ultimate;
        ultimate.skillData.cooltime = 10;
        ultimate.OnUse = () => fired++;
        _hero.ultimateController = ultimate;
        _hero.UseUltimateSkill();
        Assert.False(_hero.isPlayingUltimate);
        _hero.AddUltimateGuage(20, false);
        _hero.UseUltimateSkill();
        _battle.IsPopupOpen = true;
        _battle.Run(2);
        Assert.Equal((0, 1, 0f), (fired, _hero.isInvincible, _battle.World.TimeScale));
        _battle.IsPopupOpen = false;
        _battle.Run(0.8f);
        Assert.Equal((1, 0, 1f), (fired, _hero.isInvincible, _battle.World.TimeScale));
    }

    [Fact]
    public void HeroOfTheFirstChapterCannotDie()
    {
        _battle.battleLevel = 0;
        var enemy = _battle.AddEnemy();
        _hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 9999, 0, 0, true, default, true));
        Assert.Equal((false, 0), (_hero.isDead, _hero.stats.currentHP));
        _battle.battleLevel = 1;
        _hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 9999, 0, 0, true, default, true));
        Assert.Equal((true, true), (_hero.isDead, _battle.isReasonIsDead));
    }

    [Fact]
    public void MasteryIsReplacedNotAddedAgain()
    {
        var loadout = new HeroLoadout
        {
            Modifiers = [new SkillModifier(SkillName.Meteor, [new SkillModifierStat(StatType.Damage, 1)])],
            MasteryPoints = new Dictionary<SkillAttribute, int> { [SkillAttribute.Fire] = 4 },
        };
        _hero.SetLoadout(loadout);
        _hero.AddMasterySkills(loadout);
        Assert.Equal(1, _hero.stats.GetMasterySkillStat(SkillName.Meteor, StatType.Damage));
        Assert.Equal(4, _hero.playerState.masteryPoints[SkillAttribute.Fire]);
    }

    [Fact]
    public void HealsWithItsBonusUpToTheMaximum()
    {
        _hero.stats.SetStat(StatType.Heal_EffectIncrease, 0.5f);
        _hero.stats.currentHP = 500;
        _hero.Heal(100, true);
        Assert.Equal(650, _hero.stats.currentHP);
        _hero.GetLifeOrb();
        Assert.Equal(800, _hero.stats.currentHP.ToDouble(), 2);
        _hero.stats.SetStat(StatType.HpRecovery_Flat, 0.01f);
        _battle.Run(3.5f);
        Assert.InRange(_hero.stats.currentHP.ToInt(), 814, 830);
    }
}
