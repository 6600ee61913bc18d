namespace Quorvane.Tests.Skills.Catalogue;

public class StatusTests
{
    [Fact]
    public void Ice_slows_and_freezes_at_the_last_stack()
    {
        using var fight = new SkillFight();
        var (chill, enemy) = ((Chill)fight.Learn(SkillName.Chill), fight.Spawn(0, 5));
        var stacks = (int)chill.OwnStat(StatType.Max_SkillStack);

        chill.SetEffect(enemy, 1);
        var first = enemy.Stats.GetSkillStat(SkillName.Chill, StatType.MoveSpeed_Mult).ToFloat();
        chill.SetEffect(enemy, stacks - 2);
        var last = enemy.Stats.GetSkillStat(SkillName.Chill, StatType.MoveSpeed_Mult).ToFloat();
        Assert.False(enemy.ExistDebuff(SkillEffectName.Debuff_Freeze));
        chill.SetEffect(enemy, 1);

        Assert.True(last < first && first < -0.4f);
        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Freeze));
        fight.Run(6);
        Assert.Equal(0, enemy.Stats.GetSkillStat(SkillName.Chill, StatType.MoveSpeed_Mult));
    }

    [Theory]
    [InlineData(BattleContents.Mine, -0.4f)]
    [InlineData(BattleContents.PVP, -0.2f)]
    public void The_first_chill_slows_rivals_less_than_monsters(BattleContents battle, float slow)
    {
        using var fight = new SkillFight();
        fight.Battle.BattleContents = battle;
        var (chill, enemy) = ((Chill)fight.Learn(SkillName.Chill), fight.Spawn(0, 5));

        chill.SetEffect(enemy, 1);

        var perStack = chill.OwnStat(StatType.MoveSpeed_Mult);
        Assert.Equal(slow + perStack, enemy.Stats.GetSkillStat(SkillName.Chill, StatType.MoveSpeed_Mult).ToFloat(), 0.001f);
    }

    [Fact]
    public void A_rival_bogs_down_the_hero_and_not_himself()
    {
        using var fight = new SkillFight();
        var rival = fight.SpawnRival(0, 5);

        rival.AddSkill(SkillName.Swamp, 1);

        Assert.True(fight.Hero.Stats.GetStat(StatType.MoveSpeed_Mult) < 0);
        Assert.Equal(0, rival.Stats.GetStat(StatType.MoveSpeed_Mult));
    }

    [Fact]
    public void An_enemy_slowed_by_mud_counts_as_weakened_all_the_while()
    {
        using var fight = new SkillFight();
        var (contempt, enemy) = ((Contempt)fight.Learn(SkillName.Contempt), fight.Spawn(0, 5));
        fight.Learn(SkillName.Swamp);

        fight.Run(10);

        Assert.True(enemy.Stats.GetStat(StatType.MoveSpeed_Mult) < 0);
        Assert.Equal(contempt.OwnStat(StatType.TakenDamage), contempt.DamageBonusAgainst(enemy, fight.CreateHit(1)));
    }

    [Fact]
    public void Bonuses_to_the_damage_an_enemy_takes_add_up()
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(0, 5);
        enemy.Stats.SetBaseStat(StatType.TakenDamage, 0.5f);
        var raises = fight.Learn(SkillName.Contempt).OwnStat(StatType.TakenDamage)
            + fight.Learn(SkillName.Frostbite).OwnStat(StatType.TakenDamage);
        enemy.AddCCState(fight.Hero, SkillEffectName.Debuff_Root, 5);

        enemy.Damaged(new DamageInfo(fight.Hero, SkillName.None, SkillAttribute.None, 1000, 0, 1, true, fight.Hero.Position, false));

        Assert.Equal(1.5f + raises, (Lost(enemy) / 1000).ToFloat(), 0.01f);
    }

    [Fact]
    public void A_burning_enemy_takes_more_with_each_stack_until_the_fire_is_out()
    {
        using var fight = new SkillFight();
        var (burn, once, often) = ((Burn)fight.Learn(SkillName.Burn), fight.Spawn(0, 5), fight.Spawn(5, 5));

        burn.BurnTarget(once);
        for (var i = 0; i < 3; i++)
            burn.BurnTarget(often);
        fight.Run(5);

        Assert.Equal(3, (Lost(often) / Lost(once)).ToFloat(), 0.2f);
        var lost = Lost(once);
        fight.Run(2);
        Assert.Equal(lost, Lost(once));
    }

    [Fact]
    public void Burns_stack_even_when_fire_hits_are_slow()
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(0, 3, 1e9);
        fight.Learn(SkillName.HugeAttack);
        fight.Learn(SkillName.Firebolt);
        fight.Learn(SkillName.Burn);

        fight.Run(9);

        Assert.Equal(3, enemy.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn)?.Count);
    }

    /// <summary>Otherwise it would freeze forever, or trigger endless thunderbolts.</summary>
    [Theory]
    [InlineData(SkillName.Sanctuary, SkillName.Ice_Light, SkillName.Chill)]
    [InlineData(SkillName.LightningNova, SkillName.LightningNova_2, SkillName.Electrocute)]
    public void A_lasting_area_leaves_only_one_stack(SkillName area, SkillName card, SkillName status)
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(0, 3, 1e9);
        fight.Learn(status);
        fight.Learn(area);
        fight.Learn(card);

        fight.Run(0.9f);

        Assert.Equal(1, enemy.DebuffList.Single(mark => mark.Skill == status).Count);
    }

    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(0, true, 1)]
    [InlineData(1, true, 2)]
    public void Lightning_leaves_a_second_mark_when_it_is_critical_and_strengthened(int criticalTier, bool isStrengthened, int marks)
    {
        using var fight = new SkillFight();
        var (electrocute, enemy) = ((Electrocute)fight.Learn(SkillName.Electrocute), fight.Spawn(0, 5));
        if (isStrengthened)
            fight.Learn(SkillName.Lightning_AttributeDamage);

        electrocute.HitLanded(enemy, new DamageInfo(fight.Hero, SkillName.None, SkillAttribute.Lightning, 1, criticalTier, 1, true, default, false));

        Assert.Equal(marks, enemy.DebuffList.Sum(static mark => mark.Count));
    }

    [Fact]
    public void The_last_lightning_mark_stuns_and_calls_a_bolt_and_its_victim_discharges_on_death()
    {
        using var fight = new SkillFight();
        var electrocute = (Electrocute)fight.Learn(SkillName.Electrocute);
        fight.Learn(SkillName.Discharge).SkillData.GetSkillStat(StatType.TriggerChance)!.BaseStat = 1;
        var (enemy, neighbor) = (fight.Spawn(0, 5), fight.Spawn(1, 5));

        electrocute.ApplyEffect(enemy, (int)electrocute.SkillData.GetSkillStat(StatType.Max_SkillStack)!.BaseStat - 1);
        Assert.False(enemy.ExistDebuff(SkillEffectName.Debuff_Stun));
        electrocute.ApplyEffect(enemy, 1);
        Assert.True(enemy.ExistDebuff(SkillEffectName.Debuff_Stun));
        fight.Run(0.4f);
        Assert.True(Lost(enemy) > 0);
        Assert.Equal(0, Lost(neighbor));

        enemy.Damaged(fight.CreateHit(1000000));
        fight.Run(0.3f);
        Assert.True(Lost(neighbor) > 0);
    }

    [Theory]
    [InlineData(1, false, 0, 1, 2)]
    [InlineData(0, true, 1, 3, 1)]
    public void Each_mark_of_light_set_off_deals_damage(int count, bool all, int kept, int hits, int left)
    {
        using var fight = new SkillFight();
        var (marks, enemy) = ((MarkOfLight)fight.Learn(SkillName.MarkOfLight), fight.Spawn(0, 5));
        marks.ApplyEffect(enemy, 3);

        marks.ConsumeMark(enemy, count, all, kept);

        Assert.Equal((marks.GetSkillDamage() * hits).ToFloat(), Lost(enemy).ToFloat(), 5f);
        Assert.Equal(left, enemy.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight)!.Count);
    }

    [Fact]
    public void A_curse_explodes_once_for_each_stack_and_a_new_one_does_not_delay_it()
    {
        using var fight = new SkillFight();
        var (curse, enemy) = ((CurseOfExplosion)fight.Learn(SkillName.CurseOfExplosion), fight.Spawn(0, 5));
        fight.Learn(SkillName.DarkSeed);
        curse.ActivateCurse(enemy);
        fight.Run(1);
        curse.ActivateCurse(enemy);
        fight.Run(0.6f);
        var first = Lost(enemy);
        fight.Run(4);

        Assert.True(first > 0);
        Assert.Equal(2, (Lost(enemy) / first).ToFloat(), 0.6f);
        Assert.Equal(2, fight.Hero.FindEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_DarkSeed)!.Count);
        Assert.False(enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion));
    }

    [Fact]
    public void Effects_of_a_dead_enemy_continue_on_the_next_one()
    {
        using var fight = new SkillFight();
        var (burn, curse, dying, neighbor) = ((Burn)fight.Learn(SkillName.Burn),
            (CurseOfExplosion)fight.Learn(SkillName.CurseOfExplosion), fight.Spawn(0, 5), fight.Spawn(1, 5));
        fight.Learn(SkillName.Debuff_Metastasis);
        for (var i = 0; i < 3; i++)
            burn.BurnTarget(dying);
        curse.ActivateCurse(dying);

        dying.Dead(fight.Hero, fight.CreateHit(1), false);
        Assert.Equal(3, neighbor.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn)!.Count);
        fight.Run(1.1f);
        var burnt = Lost(neighbor);
        fight.Run(2);

        Assert.True(burnt > 0);
        Assert.True(Lost(neighbor) > 3 * burnt);
    }

    [Theory]
    [InlineData(SkillName.ArmorBreak, StatType.TakenDamage)]
    [InlineData(SkillName.EQ_ShieldPierce_Defence, StatType.Defence_Mult)]
    [InlineData(SkillName.Crown, StatType.TakenDamage)]
    public void Weaknesses_of_a_dead_enemy_pass_to_the_next_one(SkillName skill, StatType weakness)
    {
        using var fight = new SkillFight();
        var dying = fight.Spawn(0, 5);
        fight.Learn(skill).SetRemainCooltime(0);
        fight.Learn(SkillName.Debuff_Metastasis);
        dying.Damaged(new DamageInfo(fight.Hero, SkillName.None, SkillAttribute.None, 1, 0, 0, true, default, true));
        fight.Run(0.1f);
        var neighbor = fight.Spawn(1, 5);

        dying.Dead(fight.Hero, fight.CreateHit(1), false);

        Assert.NotEqual(0, neighbor.Stats.GetSkillStat(skill, weakness));
    }

    [Fact]
    public void A_curse_shortened_by_more_than_its_remaining_time_explodes_at_once()
    {
        using var fight = new SkillFight();
        var (curse, enemy) = ((CurseOfExplosion)fight.Learn(SkillName.CurseOfExplosion), fight.Spawn(0, 5));
        curse.ActivateCurse(enemy);
        fight.Run(0.1f);

        curse.ReduceRemainTime(enemy, 10);
        fight.Run(0.1f);

        Assert.True(Lost(enemy) > 0);
        Assert.False(enemy.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion));
    }

    [Fact]
    public void The_ultimate_is_never_critical()
    {
        using var fight = new SkillFight(SkillName.Sword);
        fight.Hero.Stats.SetBaseStat(StatType.CritChance, 1);

        fight.Hero.UltimateController!.Unleash();

        Assert.Equal(0, fight.World.Objects.Select(static found => found.Get<Ult_Tuskel_Area>()).OfType<Skill>().Single().Damage.CriticalTier);
    }

    [Fact]
    public void The_weapon_speed_from_the_ultimate_ends_with_its_buff()
    {
        using var fight = new SkillFight(SkillName.Sword);

        fight.Hero.UltimateController!.Unleash();
        Assert.True(fight.Hero.Stats.GetStat(StatType.Weapon_AttackSpeed) > 0);
        fight.Run(fight.Hero.UltimateController.GetSkillDuration() + 0.1f);

        Assert.Equal(0, fight.Hero.Stats.GetStat(StatType.Weapon_AttackSpeed));
    }

    private static BigNumber Lost(Character enemy) => enemy.Stats.GetStat(StatType.Hp) - enemy.Stats.CurrentHp;
}
