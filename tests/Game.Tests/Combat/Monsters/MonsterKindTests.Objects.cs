namespace Quorvane.Tests.Combat.Monsters;

// Chests, obelisks and whatever else stands on the field.
public partial class MonsterKindTests
{
    [Fact]
    public void An_arsenal_chest_calls_for_help_and_counts_when_broken()
    {
        var chest = _field.Spawn<ArsenalChest>(MonsterKey.Arsenal_Chest, 20, type: CharacterType.Monster_Elite);
        chest.StartMonsterSpawn();
        chest.Damaged(_field.CreateHit(550));
        chest.Damaged(_field.CreateHit(50));
        Assert.Equal(15, _field.ProtectorCount);
        _field.Run(3.1f);
        Assert.Equal(3, _field.Enemies.Count);
        chest.Damaged(_field.CreateHit(900));
        Assert.Equal(1, _field.BrokenChestCount);
        _field.Run(5);
        Assert.Equal(2, _field.Enemies.Count);
    }

    /// <summary>After the battle, its loot would be lost.</summary>
    [Fact]
    public void A_treasure_chest_breaks_at_the_third_hit_of_the_battle()
    {
        var chest = _field.Spawn(MonsterKey.Chest, 5);
        chest.Damaged(_field.CreateHit(1_000_000));
        chest.Damaged(_field.CreateHit(1));
        _field.IsBattleEnd = true;
        chest.Damaged(_field.CreateHit(1));
        Assert.False(chest.IsDead);
        _field.IsBattleEnd = false;
        chest.Damaged(_field.CreateHit(1));
        Assert.Contains(_field.Calls, told => told.StartsWith("drop", StringComparison.Ordinal));
        Assert.Empty(_field.Enemies);
    }

    [Fact]
    public void Treasure_chests_hold_one_kind_of_item_each()
    {
        var finds = new HashSet<string>();
        for (var i = 0; i < 60; i++)
        {
            _field.Calls.Clear();
            _field.Spawn(MonsterKey.Chest, 5).Dead(_field.Hero, null, true);
            finds.Add($"{_field.Calls.Count} {Assert.Single(_field.Calls.Distinct())}");
        }
        Assert.Superset(new HashSet<string> { "20 drop LuckyCoin", "1 drop LifeOrb", "10 drop Gold 36" }, finds);
        Assert.All(finds.Where(static found => found.EndsWith("Gem", StringComparison.Ordinal)), static found => Assert.InRange(found[0], '5', '9'));
    }

    [Fact]
    public void A_defended_chest_loses_one_hit_point_per_touch()
    {
        var body = ObjectPoolManager.Instance.GetObject(nameof(GoldTempleChest))!;
        var chest = body.Get<GoldTempleChest>()!;
        body.Position = new Vector3(-20, 0, 0);
        chest.InitCharacter(CharacterType.Object, 0);
        body.IsActive = true;
        var monster = _field.Spawn(MonsterKey.Mimic, -20.3f);
        _field.Run(0.1f);
        Assert.Equal(9, chest.Stats.CurrentHp);
        Assert.True(monster.HasCC(SkillEffectName.Debuff_Knockback));
        for (var i = 0; i < 9; i++)
            chest.Damaged(_field.CreateHit(1_000_000));
        Assert.False(_field.WasWon);
    }

    [Fact]
    public void A_broken_obelisk_drops_rewards_and_stuns_everyone()
    {
        var obelisk = _field.Spawn<MonsterObelisk>(MonsterKey.Monster_Obelisk, 11, type: CharacterType.Obelisk);
        _field.ObeliskList.Add(obelisk);
        obelisk.SetObelisk(0, 200);
        Assert.Equal(200, obelisk.Stats.CurrentHp);
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 9);
        _field.Run(1);
        Assert.Equal(11, obelisk.Position.X);
        _field.Hero.PlayerState.Level = 9;
        obelisk.Dead(_field.Hero, null, true);
        Assert.Contains("exp 15", _field.Calls);
        Assert.Contains("drop LifeOrb", _field.Calls);
        Assert.Empty(_field.ObeliskList);
        Assert.True(monster.HasCC(SkillEffectName.Debuff_Stun));
    }

    [Fact]
    public void The_training_boss_and_the_hero_grow_with_each_defeat()
    {
        _field.BattleContents = BattleContents.TrainingIsland;
        var boss = _field.Spawn(MonsterKey.Monster_Scarecrow, 5, type: CharacterType.Monster_Boss);
        boss.Stats.RemoveAllShields();
        boss.Damaged(_field.CreateHit(2000));
        Assert.Equal((false, 1000, 4, 1), (boss.IsDead, boss.Stats.CurrentHp, _field.BattleLevel, _field.Hero.PlayerState.Level));
    }
}
