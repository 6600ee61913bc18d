using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Battle;

public sealed class CoopBattleTests : IDisposable
{
    private readonly HeadlessGame _game = new(new Session(new World(1)), SampleAccount.Create());
    private readonly CoopBattleManager _battle;

    public CoopBattleTests() => _battle = _game.Start<CoopBattleManager>(BattleContents.CoOp, 0);

    public void Dispose() => _game.Dispose();

    private Player Hero => _battle.Player!;

    private Player Partner => _battle.OtherPlayer.Player;

    [Fact]
    public void Two_heroes_hold_out_and_are_paid_for_each_wave()
    {
        var (tickets, stones) = (_game.Items.Get(CurrencyType.CoOpTicket), _game.Items.Get(CurrencyType.ArtifactUpgradeStone));
        Hero.Object.Add(new CoopAIController(_battle, _battle.MyPlayer));
        _game.Run(2000, () => _battle.Result is not null);

        Assert.False(_battle.Result!.IsClear);
        Assert.True(_battle.BattleWaveLevel > 10, $"The heroes only reached wave {_battle.BattleWaveLevel}.");
        Assert.True(_battle.OtherPlayer.CreateSkillCount > 5, $"The partner bought only {_battle.OtherPlayer.CreateSkillCount} skills.");
        Assert.Equal(tickets - 1, _game.Items.Get(CurrencyType.CoOpTicket));
        Assert.True(_game.Items.Get(CurrencyType.ArtifactUpgradeStone) >= stones + 3 * _battle.BattleWaveLevel);
        Assert.Equal(_battle.BattleWaveLevel, _game.Stages.GetContentsLevel(BattleContents.CoOp));
    }

    [Fact]
    public void The_camera_visits_the_hero_who_uses_his_ultimate_and_returns()
    {
        var camera = CameraManager.Create(_game.World);
        _game.Run(3);
        var (cameraPosition, heroPosition) = (camera.Object.Position, Hero.Position);
        Assert.True(Vector3.Distance(cameraPosition, heroPosition) > 5);
        Hero.AddRageSeconds(10_000, false);
        Hero.UseUltimateSkill();
        _game.Run(0.3f);
        Assert.Equal(heroPosition, camera.Object.Position);
        _game.Run(1);
        Assert.Equal(cameraPosition, camera.Object.Position);
    }

    [Fact]
    public void Leaving_in_the_first_wave_costs_and_earns_nothing()
    {
        var tickets = _game.Items.Get(CurrencyType.CoOpTicket);
        _game.Run(19);
        Assert.False(_battle.GivingUpTakesTicket);
        _battle.Leave();
        _game.Run(2);
        Assert.Empty(_battle.Result!.Rewards);
        Assert.False(_battle.Result.HasScore);
        Assert.Equal(Lang.K.main_none_record, BattleContentsManager.GetResultTexts(_battle.Result, _battle.Services).Best);
        Assert.Equal(tickets, _game.Items.Get(CurrencyType.CoOpTicket));
        _battle.GoHome();
        _game.Run(1);
        Assert.False(Partner.Exists());
    }

    /// <summary>The next start settles them from the save.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Survived_waves_count_even_if_the_program_ends(bool isNextDay)
    {
        var tickets = _game.Items.Get(CurrencyType.CoOpTicket);
        _game.Run(1);
        Assert.Empty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
        GoTo(31);
        if (isNextDay)
            _game.Stages.DailyReset(_game.Stages.Record!.DailyReset + 1);
        Assert.NotEmpty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
        Assert.Equal((isNextDay ? tickets : tickets - 1, 31), (_game.Items.Get(CurrencyType.CoOpTicket), _game.Stages.GetContentsLevel(BattleContents.CoOp)));
    }

    [Fact]
    public void Only_the_boss_ends_his_wave_and_the_last_one_ends_the_battle()
    {
        MakeHarmless();
        _game.Run(5);
        GoTo(CoopWaves.Count - 1);
        Assert.True(_battle.IsBossWave && _battle.GivingUpTakesTicket);
        Assert.Equal(60, _battle.BattleTime);
        var boss = _battle.Enemies.Find(static enemy => enemy.Type == CharacterType.Monster_SuperElite)!;
        var others = _battle.Enemies.FindAll(enemy => enemy != boss);
        Assert.NotEmpty(others);
        others[0].Dead(Hero, null, true);
        Assert.False(_battle.GetCurrentWave()!.IsClear);

        boss.Dead(Hero, null, true);
        Assert.Equal(10, _battle.MyPlayer.Player.GetCurrentExp() - 1);
        foreach (var enemy in others.Skip(1))
            enemy.Dead(Hero, null, true);
        _battle.BattleRemainTime = 0.01f;
        _game.Run(5);
        Assert.True(_battle.Result!.IsClear);
        Assert.Equal((CoopWaves.Count, 3), (_game.Stages.GetContentsLevel(BattleContents.CoOp), Hero.GetLuckyCoin(false)));
    }

    [Fact]
    public void Gear_of_both_heroes_reacts_to_each_new_wave()
    {
        Player[] heroes = [Hero, Partner];
        Array.ForEach(heroes, static hero => hero.AddSkill(SkillName.EQ_WaveAttackUp, 1));
        GoTo(1);
        Assert.All(heroes, static hero => Assert.True(hero.Stats.GetSkillStat(SkillName.EQ_WaveAttackUp, StatType.Attack_Mult) > 0));
    }

    [Fact]
    public void Too_many_monsters_lose_the_battle_unless_they_are_thinned_out_in_time()
    {
        MakeHarmless();
        _game.Run(60, () => _battle.IsOverCap);
        _game.Run(9);
        Assert.False(_battle.IsBattleEnd);
        foreach (var enemy in _battle.Enemies.Take(30).ToList())
            enemy.Dead(Hero, null, true);
        _game.Run(5);
        Assert.Equal(CoopBattleManager.CapTime, _battle.CapRemainTime);
        _game.Run(60, () => _battle.IsOverCap);
        _game.Run(10.1f);
        Assert.True(_battle.IsBattleEnd);
        _game.Run(2);
        Assert.Equal(Lang.K.main_fail_crowd, _battle.GetDefeatReasons(_battle.Result!).First());
    }

    [Fact]
    public void A_fallen_partner_revives_but_the_players_own_hero_must_not_fall()
    {
        _game.Run(1);
        Partner.Dead(null, null, true);
        _game.Run(9);
        Assert.True(Partner.IsDead);
        _game.Run(2);
        Assert.False(Partner.IsDead || _battle.IsBattleEnd);
        Hero.Dead(null, null, true);
        Assert.True(_battle.IsBattleEnd);
    }

    [Fact]
    public void Each_skill_costs_more_than_the_one_before()
    {
        Hero.AddExp(39);
        Assert.True(_battle.MyPlayer.PayForSkill());
        Assert.True(_battle.MyPlayer.PayForSkill());
        Assert.False(_battle.MyPlayer.PayForSkill());
        Assert.Equal((9, 2, 30, 2), (Hero.GetCurrentExp(), _battle.MyPlayer.CreateSkillCount, _battle.MyPlayer.GetCreatePrice(), Hero.PlayerState.Level));
    }

    /// <summary>Heroes neither attack nor take damage.</summary>
    private void MakeHarmless()
    {
        Partner.Get<CoopAIController>()!.Enabled = false;
        foreach (var hero in new[] { Hero, Partner })
        {
            hero.Invincibilities++;
            foreach (var skill in hero.OwnSkills.Keys.ToList())
                hero.RemoveSkill(skill);
        }
    }

    private void GoTo(int wave)
    {
        _battle.BattleWaveLevel = wave - 1;
        _battle.BattleRemainTime = 0.01f;
        _game.Run(0.1f);
        Assert.Equal(wave, _battle.BattleWaveLevel);
    }
}
