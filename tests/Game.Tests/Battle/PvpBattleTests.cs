using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Battle;

public sealed class PvpBattleTests : IDisposable
{
    private readonly HeadlessGame _game = new(new Session(new World(1)), SampleAccount.Create());
    private readonly PvpManager _arena;

    public PvpBattleTests() => _arena = Main.Instance.Get<PvpManager>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_heroes_fight_until_one_has_won_two_rounds()
    {
        var battle = Start(1000);
        battle.Player!.Object.Add(new PvpPlayerAI(battle.Player, battle.EnemyPlayer!));
        var lost = 0f;
        HashSet<string> learned = [];
        _game.Run(200, () =>
        {
            lost = Math.Max(lost, 1 - (battle.EnemyPlayer!.Stats.CurrentHp / battle.EnemyPlayer.Stats.GetStat(StatType.Hp)).ToFloat());
            learned.UnionWith(battle.RoundCards.Select(static card => card.GetSkillKey()));
            return battle.Result is not null;
        });

        Assert.Equal(2, Math.Max(battle.PlayerWinCount, battle.EnemyWinCount));
        Assert.Equal(battle.PlayerWinCount == 2, battle.Result!.IsClear);
        Assert.True(lost > 0.2f, $"The opponent lost only {lost:P0} of his health.");
        Assert.Equal((3, 3 * battle.CurrentRound), (battle.RoundCards.Count, learned.Count));
        Assert.Equal(_arena.Record.MyRating, (int)battle.Result.Score.ToLong());
        Assert.Single(_arena.Record.MatchLogs!);
    }

    [Fact]
    public void The_survivor_or_the_hero_with_more_health_left_wins_a_round()
    {
        var battle = Start(1000);
        RunTo(battle, PvpStep.Fight);
        battle.EnemyPlayer!.Dead(null, null, true);
        battle.Player!.Dead(null, null, true);
        RunTo(battle, PvpStep.RoundResult);
        Assert.Equal((1, 0), (battle.PlayerWinCount, battle.EnemyWinCount));
        // Between the rounds the ultimate would hit nobody.
        battle.Player.Revive();
        battle.Player.AddRageSeconds(10_000, false);
        battle.Player.UseUltimateSkill();
        Assert.True(battle.Player.GetRageShare() >= 1);

        RunTo(battle, PvpStep.Fight);
        Assert.False(battle.Player.IsDead || battle.EnemyPlayer.IsDead);
        battle.Player.Stats.CurrentHp *= 0.5f;
        battle.EnemyPlayer.Invincibilities++;
        battle.BattleRemainTime = 0.01f;
        RunTo(battle, PvpStep.RoundResult);
        Assert.Equal((1, 1), (battle.PlayerWinCount, battle.EnemyWinCount));

        RunTo(battle, PvpStep.Fight);
        battle.BattleRemainTime = 0.01f;
        RunTo(battle, PvpStep.RoundResult);
        Assert.Equal(1008, _arena.Record.MyRating);
        battle.Leave();
        Assert.True(battle.Result!.IsClear, "Leaving undid a match that was already won.");
        Assert.Equal((1008, 1), (_arena.Record.MyRating, _arena.Record.Wins));
    }

    /// <summary>A new tier brings a background and a frame for the portrait.</summary>
    [Theory]
    [InlineData(1000, 1)]
    [InlineData(1095, 3)]
    public void The_result_shows_everything_a_victory_has_brought(int rating, int rewards)
    {
        _arena.Record.MyRating = rating;
        var battle = Start(rating);
        for (var round = 0; round < 2; round++)
        {
            RunTo(battle, PvpStep.Fight);
            battle.EnemyPlayer!.Dead(null, null, true);
            RunTo(battle, PvpStep.RoundResult);
        }
        battle.Leave();
        Assert.Equal(rewards, battle.Result!.Rewards.Count);
    }

    [Fact]
    public void The_opponents_ultimate_charges_a_third_faster()
    {
        var battle = Start(1000);
        RunTo(battle, PvpStep.Fight);
        battle.Player!.RageSeconds = battle.EnemyPlayer!.RageSeconds = 0;
        _game.Run(1);
        Assert.Equal(4 / 3f, battle.EnemyPlayer.RageSeconds / battle.Player.RageSeconds, 0.01f);
    }

    [Fact]
    public void A_week_that_ends_during_a_match_doesnt_affect_its_result()
    {
        _arena.WeeklyCountReset(41);
        _arena.Record.MyRating = 1850;
        var battle = Start(1850);
        RunTo(battle, PvpStep.Fight);
        _arena.WeeklyCountReset(42);
        battle.Leave();
        Assert.Equal((1395, -5), ((int)battle.Result!.Score.ToLong(), (int)battle.Result.SubScore.ToLong()));
    }

    /// <summary>Each round starts by clearing all skill objects off the field.</summary>
    [Fact]
    public void Lasting_objects_around_a_hero_are_there_in_every_round()
    {
        var battle = Start(1000);
        battle.Player!.AddSkill(SkillName.Light_Dark, 1);
        RunTo(battle, PvpStep.Fight);
        battle.EnemyPlayer!.Object.Position = battle.Player.Position;
        _game.Run(1);

        Assert.Contains(nameof(SkillName.Light_Dark), battle.Player.SkillDamageMeter.DamageMeter.Keys);
    }

    [Fact]
    public void Tornadoes_that_a_new_round_clears_away_leave_no_small_ones()
    {
        var battle = Start(1000);
        battle.Player!.AddSkill(SkillName.Tornado, 1);
        battle.Player.AddSkill(SkillName.Tornado_2, 1);
        var tornado = battle.Player.GetSkillController(SkillName.Tornado)!;
        RunTo(battle, PvpStep.Fight);
        _game.Run(10, IsTornadoActive);
        battle.EnemyPlayer!.Dead(null, null, true);
        RunTo(battle, PvpStep.Change);
        Assert.True(IsTornadoActive());
        RunTo(battle, PvpStep.RoundIntro);
        _game.Run(0.1f);
        Assert.False(IsTornadoActive());

        bool IsTornadoActive() => tornado.EnumerateAllSkillObjects().Any(static made => made.IsActive);
    }

    [Fact]
    public void A_bombardment_ends_with_its_round()
    {
        var battle = Start(1000);
        battle.Player!.AddSkill(SkillName.WindBombardment, 1);
        var bombardment = battle.Player.GetSkillController(SkillName.WindBombardment)!;
        RunTo(battle, PvpStep.Fight);
        _game.Run(10, IsMissileActive);
        Assert.True(IsMissileActive());
        battle.EnemyPlayer!.Dead(null, null, true);
        RunTo(battle, PvpStep.RoundIntro);
        _game.Run(1);
        Assert.False(IsMissileActive());

        bool IsMissileActive() => bombardment.EnumerateAllSkillObjects().Any(static made => made.IsActive);
    }

    [Fact]
    public void A_swamp_slows_the_opponent_in_every_round()
    {
        var battle = Start(1000);
        battle.EnemyPlayer!.AddSkill(SkillName.Swamp, 1);
        for (var round = 0; round < 2; round++)
        {
            RunTo(battle, PvpStep.Fight);
            Assert.True(battle.Player!.Stats.GetSkillStat(SkillName.Swamp, StatType.MoveSpeed_Mult) < 0);
            Assert.Equal(0, battle.EnemyPlayer.Stats.GetSkillStat(SkillName.Swamp, StatType.MoveSpeed_Mult));
            (round == 0 ? battle.Player : battle.EnemyPlayer).Dead(null, null, true);
            RunTo(battle, PvpStep.RoundResult);
        }
    }

    /// <summary>Both have learned more by then and hit harder.</summary>
    [Fact]
    public void The_same_hit_deals_less_damage_in_a_later_round()
    {
        var battle = Start(1000);
        var blow =
            new DamageInfo(battle.Player!, SkillName.None, SkillAttribute.None, 1000, 0, 1, false, default, false, isTrueDamage: true) { WasFirstHit = true };
        RunTo(battle, PvpStep.Fight);
        var first = battle.EnemyPlayer!.CalculateFinalDamage(blow);
        battle.EnemyPlayer.Dead(null, null, true);
        RunTo(battle, PvpStep.RoundResult);
        RunTo(battle, PvpStep.Fight);
        Assert.True(battle.EnemyPlayer.CalculateFinalDamage(blow) < first);
    }

    /// <summary>Else all his power would go into attack and health.</summary>
    [Fact]
    public void A_knight_as_strong_as_the_player_has_the_same_permanent_bonuses()
    {
        _game.Items.Add(new RewardData(ItemType.Ability, nameof(AbilityType.SwordDamage), 10, Tier.None, 0), default, default, default);
        _game.Run(0.1f);
        var battle = Start(1000);
        var share = _arena.PowerOf(battle.OpponentRank) / StatCalculator.BattlePower.Value;
        foreach (var stat in (StatType[])[StatType.Attack, StatType.Hp])
            Assert.Equal(share.ToFloat(), (battle.EnemyPlayer!.Stats.GetStat(stat) / battle.Player!.Stats.GetStat(stat)).ToFloat(), 0.01f);
    }

    [Fact]
    public void A_knight_uses_the_gear_that_his_profile_shows()
    {
        var knight = Knights.Residents.Select(static number => new RankData { numberId = number })
            .First(candidate => _arena.GetProfile(candidate).statData!.Equipments!.Any(static piece => piece?.Key == EquipmentKey.Helmet_Superior_0));
        Assert.NotNull(Start(knight).EnemyPlayer!.GetSkillController(SkillName.EQ_HitCounterAttackChance));
    }

    [Fact]
    public void Leaving_counts_as_a_loss()
    {
        var battle = Start(1000);
        RunTo(battle, PvpStep.Fight);
        Assert.False(battle.IsBattleStop());
        battle.Leave();
        battle.Leave();
        Assert.Equal((990, 1), (_arena.Record.MyRating, _arena.Record.Losses));
        var opponent = battle.EnemyPlayer;
        battle.GoHome();
        _game.Run(1);
        Assert.False(opponent.Exists());
    }

    [Theory]
    [InlineData(SkillName.Sword_3, SkillName.Arrow, SkillName.Arrow_3)]
    [InlineData(SkillName.Sword, SkillName.Dagger, SkillName.Dagger)]
    [InlineData(SkillName.Meteor, SkillName.Dagger, SkillName.Meteor)]
    public void Each_hero_learns_a_card_for_his_own_weapon(SkillName card, SkillName weapon, SkillName expected)
    {
        var battle = Start(1000);
        Assert.Equal(expected, battle.ConvertCardForWeapon(battle.SkillManager.GetSkill(card)!, weapon)!.SkillKey);
    }

    [Theory]
    [InlineData(1, 0.3, 0.1, 0.05, 0.0005)]
    [InlineData(1, 0.05, 0.05, 0.05, 0.0316)]
    [InlineData(1, 0.0001, 0.0001, 0.0001, 0.0001)]
    [InlineData(2.5, 0.3, 0.1, 0.1, 0.1)]
    public void Damage_within_a_second_is_limited(double gap, double hit, params double[] arriving)
    {
        var scaler = new PvpDamageScaler(gap);
        Assert.All(arriving, expected => Assert.Equal(expected, scaler.Scale(hit, 5), 4));
        Assert.Equal(arriving[0], scaler.Scale(hit, 6.1), 4);
    }

    [Theory]
    [InlineData(3, true, 1)]
    [InlineData(0.3, false, 0.775)]
    [InlineData(0.001, false, 0.1)]
    [InlineData(double.NaN, false, 1)]
    public void Far_stronger_heroes_hit_with_all_their_force(double gap, bool isFree, float share)
    {
        var scaler = new PvpDamageScaler(gap);
        Assert.Equal(isFree, scaler.BypassScaling);
        Assert.Equal(share, scaler.IncomingGapMult, 3);
    }

    private PvpBattleManager Start(long rating)
    {
        // About as strong as the player, so that nobody falls at the first blow.
        var opponentId = Knights.Residents.FirstOrDefault(
            knight => _arena.PowerOf(new RankData { numberId = knight }) >= StatCalculator.BattlePower.Value, -Knights.Count);
        return Start(new RankData { numberId = opponentId, name = Knights.NameOf(opponentId), score = rating });
    }

    private PvpBattleManager Start(RankData opponent)
    {
        _arena.SetOpponent(opponent, _arena.GetSnapshot(opponent).Result!);
        return _game.Start<PvpBattleManager>(BattleContents.PVP, 0);
    }

    private void RunTo(PvpBattleManager battle, PvpStep step)
    {
        _game.Run(60, () => battle.Step == step);
        Assert.Equal(step, battle.Step);
    }
}
