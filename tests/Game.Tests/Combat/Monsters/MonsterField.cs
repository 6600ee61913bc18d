namespace Quorvane.Tests.Combat.Monsters;

/// <summary>A hero in the middle, and the monsters a test sends at him, with the game's own kinds and skills.</summary>
public sealed class MonsterField : TestBattle, IArsenalBattle, IRuneBattle, IDisposable
{
    private readonly Session _session;

    public MonsterField(int seed = 1) : base(new SkillManager(path => path == "Data/MonsterSkills" ? DataLoader.DataLoad<SkillData>(path) : []))
    {
        _session = new Session(new World(seed));
        BattleContext.Current = this;
        BattleLayers.EnableContacts(World.Space);
        Main.Instance.Register(new MonsterManager());
        var templates = ObjectPoolManager.Instance.Templates;
        templates.Register(HeroTemplate.Name, HeroTemplate.Build);
        MonsterTemplates.Register(templates);
        DefaultStats[StatType.AttackDelay] = 0.1f;
        DefaultStats[StatType.MoveSpeed] = 2;
        Hero = ObjectPoolManager.Instance.GetObject(HeroTemplate.Name)!.Get<Player>()!;
        Hero.Object.IsActive = true;
        Hero.InitCharacter(CharacterType.Player, 0);
        Player = Hero;
        PlayerAllies.Add(Hero);
    }

    public World World => _session.World;
    public Player Hero { get; }
    public float BattleTime { get; set; } = 120;
    public float BattleRemainTime { get; set; } = 120;
    public int RemainMaxLevel { get; set; }
    public int GoldPerHour => 360;
    public float LuckyCoinBonus { get; set; }

    public IReadOnlyList<MonsterSkillData> BossSkills { get; } = [new() { SkillName = SkillName.Monster_Shield }];

    /// <summary>How many protectors chests have called.</summary>
    public int ProtectorCount { get; private set; }

    public int BrokenChestCount { get; private set; }

    public T Spawn<T>(MonsterKey key, float x, float z = 0, CharacterType type = CharacterType.Monster_Normal) where T : Monster =>
        (T)((IBattle)this).Spawn(key.ToString(), type, 0, new Vector3(x, 0, z), 1, false)!;

    public Monster Spawn(MonsterKey key, float x, float z = 0, CharacterType type = CharacterType.Monster_Normal) => Spawn<Monster>(key, x, z, type);

    /// <summary>A hit by the hero that nothing weakens.</summary>
    public DamageInfo CreateHit(BigNumber damage) => new(
        Hero, SkillName.None, SkillAttribute.None, damage, 0, Hero.GetSkillUniqueId(), true, Hero.Position, false, isTrueDamage: true);

    public IEnumerable<T> FindRunning<T>() where T : Component => World.Objects.Select(found => found.Get<T>()).OfType<T>().Where(found => found.IsRunning);

    public Vector3 GetBattleModeSpawnPosition(Vector3 centerPos, CharacterType spawnType, float min, float max, bool isLimitEdge) =>
        centerPos + Vector3.UnitZ * min;

    public void SpawnLogic(int chapter, int level, Vector3 spawnPos, CharacterType spawnType, float spawnDelay, MonsterKey fixedKey)
    {
        var marker = ObjectPoolManager.Instance.GetObject(nameof(MonsterSpawner))!;
        marker.Position = spawnPos;
        marker.Get<MonsterSpawner>()!.SetSpawnData(spawnType, nameof(MonsterKey.Monster_Footman), level, 1, spawnDelay);
        marker.IsActive = true;
    }

    public void SpawnChestProtector(Vector3 spawnPos, int count) => ProtectorCount += count;

    public void MinusObjectCount(int count) => BrokenChestCount += count;

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
    }
}
