namespace Quorvane.Tests.Combat.Monsters;

public sealed partial class MonsterKindTests : IDisposable
{
    private readonly MonsterField _field = new();

    public void Dispose() => _field.Dispose();

    [Fact]
    public void Every_kind_has_a_body()
    {
        foreach (var key in Enum.GetValues<MonsterKey>().Where(key => key != MonsterKey.None))
        {
            var monster = _field.Spawn(key, 30, type: CharacterType.Monster_Elite);
            Assert.Equal(key.ToString(), monster.Animator.FigureName);
        }
        _field.Run(3);
        Assert.NotEmpty(_field.Enemies);
    }

    [Fact]
    public void Every_skill_has_its_class_and_its_texts()
    {
        Lang.SetLanguage(LanguageCode.En);
        Main.Instance.Register(new SkillManager());
        foreach (var skill in DataLoader.DataLoad<SkillData>("Data/MonsterSkills"))
        {
            Assert.True(SkillTypes.Exists(skill.SkillKey), skill.GetSkillKey());
            Assert.DoesNotContain("###", skill.GetSkillName() + skill.GetSkillDescription(1));
        }
    }

    [Fact]
    public void What_a_chapter_recommends_hurts_its_boss()
    {
        var skills = DataLoader.DataLoad<SkillData>("Data/MonsterSkills").ToDictionary(static skill => skill.SkillKey);
        foreach (var (index, chapter) in DataLoader.DataLoad<BattleStageData>("Data/ChapterData").Index()
            .Where(static entry => entry.Item.BossKey != MonsterKey.None))
        {
            var boss = _field.Spawn(chapter.BossKey, 30, type: CharacterType.Monster_Elite);
            foreach (var weakness in (chapter.ChapterSkills ?? []).Concat(chapter.BossSkills ?? []).Where(static skill => skill.Value < 0))
                Assert.True(boss.Stats.GetStat(skills[weakness.SkillName].Stats[0].StatType) <= 0, $"Chapter {index + 1}: {weakness.SkillName}");
        }
    }

    [Theory]
    [InlineData(MonsterKey.Monster_HeavyInfantry, SkillAttribute.None, 50)]
    [InlineData(MonsterKey.Monster_HeavyInfantry, SkillAttribute.Wind, 150)]
    [InlineData(MonsterKey.Monster_Mage, SkillAttribute.None, 150)]
    [InlineData(MonsterKey.Monster_Mage, SkillAttribute.Wind, 50)]
    [InlineData(MonsterKey.Monster_CourtWizard_Fire, SkillAttribute.Ice, 150)]
    [InlineData(MonsterKey.Monster_CourtWizard_Ice, SkillAttribute.Lightning, 150)]
    [InlineData(MonsterKey.Monster_SharpShooter, SkillAttribute.Fire, 150)]
    [InlineData(MonsterKey.Monster_Footman, SkillAttribute.Fire, 100)]
    public void Some_hits_hurt_some_monsters_more(MonsterKey kind, SkillAttribute element, int expected)
    {
        var monster = _field.Spawn(kind, 9);
        monster.Damaged(new DamageInfo(_field.Hero, SkillName.None, element, 100, 0, 1, true, _field.Hero.Position, false));
        Assert.Equal(expected, monster.Stats.LostHp.ToDouble(), 1);
    }

    [Fact]
    public void Bombers_explode_once_and_take_their_friends_along()
    {
        var bombers = Enumerable.Range(0, 3).Select(i => _field.Spawn(MonsterKey.Monster_Bomberman, 1.5f + i)).ToList();
        bombers.ForEach(bomber => bomber.Stats.CurrentHp = 5);
        _field.Run(1.9f);
        Assert.All(bombers, bomber => Assert.False(bomber.IsDead));
        _field.Run(0.3f);
        Assert.All(bombers, bomber => Assert.True(bomber.IsDead));
        Assert.Equal(3, _field.Kills.Count);
        Assert.InRange(_field.Hero.Stats.CurrentHp.ToInt(), 985, 998);
        var next = _field.Spawn(MonsterKey.Monster_Bomberman, 1.5f);
        _field.Run(1.9f);
        Assert.False(next.IsDead);
    }

    /// <summary>The battle removes them when the hero wins or revives, which must not kill him.</summary>
    [Fact]
    public void Bombers_nobody_killed_harm_nobody()
    {
        _field.Spawn(MonsterKey.Monster_Bomberman, 1.5f).Dead(null, null, true);
        Assert.Equal(0, _field.Hero.Stats.LostHp);
    }

    [Fact]
    public void Priests_heal_and_bards_strengthen_those_around()
    {
        var hurt = _field.Spawn(MonsterKey.Monster_Footman, 5.5f);
        hurt.Stats.CurrentHp = 100;
        _field.Spawn(MonsterKey.Monster_Priest, 5);
        _field.Run(0.1f);
        Assert.Equal(220, hurt.Stats.CurrentHp.ToInt(), 1f);
        var bard = _field.Spawn(MonsterKey.Monster_Bard, 5);
        _field.Run(0.5f);
        Assert.Equal(13, hurt.Stats.GetStat(StatType.Attack).ToFloat(), 0.01f);
        bard.Dead(null, null, false);
        _field.Run(2.5f);
        Assert.Equal(10, hurt.Stats.GetStat(StatType.Attack).ToFloat(), 0.01f);
    }

    [Fact]
    public void Bards_play_on_and_follow_a_hero_who_moves_away()
    {
        var bard = _field.Spawn(MonsterKey.Monster_Bard, 5);
        _field.Run(1);
        Assert.Equal((true, Motion.Strike), (bard.IsAttackAnimation, bard.Animator.Motion));
        _field.Hero.Object.Position = new Vector3(-20, 0, 0);
        _field.Run(20);
        Assert.InRange(Flat.Distance(bard.Position, _field.Hero.Position), 4, 6);
        Assert.True(bard.IsAttackAnimation);
    }

    [Fact]
    public void Stunned_priests_heal_nobody()
    {
        var hurt = _field.Spawn(MonsterKey.Monster_Footman, 5.5f);
        hurt.Stats.CurrentHp = 100;
        _field.Spawn(MonsterKey.Monster_Priest, 5).AddCCState(null, SkillEffectName.Debuff_Stun, 1);
        _field.Run(0.9f);
        Assert.Equal(100, hurt.Stats.CurrentHp);
        _field.Run(0.4f);
        Assert.True(hurt.Stats.CurrentHp > 100);
    }

    [Theory]
    [InlineData(CharacterType.Monster_Normal, 120, 10, 4)]
    [InlineData(CharacterType.Monster_Elite, 12, 50, 8)]
    [InlineData(CharacterType.Monster_SuperElite, 6, 50, 8)]
    [InlineData(CharacterType.Monster_Boss, 3, 50, 8)]
    public void Higher_ranks_heal_less_but_block_and_summon_more(CharacterType rank, int healed, int blocks, int skeletons)
    {
        var hurt = _field.Spawn(MonsterKey.Monster_Footman, 5.5f);
        hurt.Stats.CurrentHp = 100;
        _field.Spawn(MonsterKey.Monster_Priest, 5, type: rank);
        _field.Run(0.1f);
        Assert.Equal(100 + healed, hurt.Stats.CurrentHp.ToInt(), 1f);
        Assert.Equal(blocks, _field.Spawn(MonsterKey.Monster_Shielder, 9, type: rank).Stats.HitBlockCount);
        _field.Spawn(MonsterKey.Monster_Necromancer, 9, type: rank);
        _field.Run(0.1f);
        Assert.Equal(skeletons, _field.Enemies.Count(static enemy => enemy.Type == CharacterType.Monster_Minion));
    }

    [Fact]
    public void Stealth_ends_near_the_hero()
    {
        var assassin = _field.Spawn(MonsterKey.Monster_Assasin, 9);
        _field.Run(0.1f);
        Assert.Equal(0.3f, assassin.Animator.Opacity);
        Assert.Null(_field.EnemyFinder.FindClosestOneEnemy(_field.Enemies, default, 20));
        _field.Run(4);
        Assert.Equal((1, 2), (assassin.Animator.Opacity, assassin.Stats.MoveSpeed));
        Assert.Same(assassin, _field.EnemyFinder.FindClosestOneEnemy(_field.Enemies, default, 20));
    }

    [Fact]
    public void Absorbed_hits_are_counted()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 9);
        monster.AddSkill(SkillName.Monster_AbsorbDamage, 1, 2);
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => monster.Damaged(_field.CreateHit(10))));
    }

    [Fact]
    public void Each_hit_makes_a_berserker_stronger()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 9);
        monster.AddSkill(SkillName.Monster_Berserk, 1);
        for (var hit = 1; hit <= 12; hit++)
            monster.Damaged(_field.CreateHit(1));
        Assert.Equal(15, monster.Stats.GetStat(StatType.Attack).ToDouble(), 2);
    }

    [Fact]
    public void Invincibility_lasts_two_seconds_and_returns_after_eight()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 9);
        monster.AddSkill(SkillName.Monster_Invincible, 1);
        var safe = 0;
        for (var second = 0; second < 16; second++)
        {
            _field.Run(1);
            safe += monster.IsInvincible ? 1 : 0;
        }
        Assert.InRange(safe, 3, 6);
    }

    [Fact]
    public void The_zombie_king_stuns_by_running_into_the_hero_and_then_walks()
    {
        var king = _field.Spawn(MonsterKey.Monster_ZombieKing, 8, type: CharacterType.Monster_Elite);
        _field.Run(0.5f);
        Assert.Equal(3, king.Position.X, 0.3f);
        _field.Run(0.4f);
        Assert.True(_field.Hero.HasCC(SkillEffectName.Debuff_Stun));
        _field.Run(1.2f);
        var health = _field.Hero.Stats.CurrentHp;
        for (var step = 0; step < 100; step++)
        {
            _field.Run(0.1f);
            Assert.False(_field.Hero.HasCC(SkillEffectName.Debuff_Stun));
        }
        Assert.True(_field.Hero.Stats.CurrentHp < health);
    }

    [Fact]
    public void A_held_monster_shows_no_path_until_it_charges_again()
    {
        var king = _field.Spawn(MonsterKey.Monster_ZombieKing, 20);
        Assert.True(ShowsPath());
        king.AddCCState(_field.Hero, SkillEffectName.Debuff_Stun, 0.5f);
        Assert.False(ShowsPath());
        _field.Run(0.5f);
        Assert.True(ShowsPath());

        bool ShowsPath()
        {
            _field.Run(0.1f);
            return king.Get<LineView>() is { Enabled: true };
        }
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 5.5f)]
    [InlineData(BattleContents.CoOp, 19)]
    public void Shieldbearers_charge_a_lone_hero_and_then_walk(BattleContents contents, float expectedX)
    {
        _field.BattleContents = contents;
        var bearer = _field.Spawn(MonsterKey.Monster_Shieldbearer, 20);
        _field.Run(0.6f);
        Assert.Equal(expectedX, bearer.Position.X, 1f);
    }
}
