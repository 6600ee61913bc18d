namespace Quorvane.Combat;

/// <summary>Marks where a monster is about to appear, then spawns it. Deactivating it earlier cancels the spawn.</summary>
public sealed class MonsterSpawner : Component
{
    private const float EffectTime = 0.4f;

    private string _assetName = "";
    private float _size;
    private float _spawnTime;
    private float _elapsed;
    private IBattle? _battle;

    /// <summary>Fades in until the monster is there.</summary>
    public SpriteView SpawnImage { get; init; } = null!;

    public ParticleView SpawnEffect { get; init; } = null!;

    public bool IsSpawnPending { get; private set; }

    public string AssetName => _assetName;

    public CharacterType SpawnType { get; private set; }

    public int MonsterLevel { get; private set; }

    /// <summary>Puts a monster on the field; every battle spawns through this.</summary>
    public static Monster? Create(IBattle battle, string assetName, CharacterType type, int monsterLevel, Vector3 spawnPos, float size)
    {
        if (ObjectPoolManager.Instance.GetObject(assetName) is not { } spawned || spawned.Get<Monster>() is not { } monster)
            return null;
        (spawned.Position, spawned.Yaw, spawned.LocalScale) = (spawnPos, 0, new Vector3(size));
        monster.InitCharacter(type, (int)Enum.Parse<MonsterKey>(assetName));
        monster.MonsterWaveLevel = monsterLevel;
        battle.Enemies.Add(monster);
        spawned.IsActive = true;
        monster.FlashSprite();
        return monster;
    }

    /// <summary>Call before activating the marker.</summary>
    public void SetSpawnData(CharacterType type, string assetName, int monsterLevel, float size, float spawnDelay) =>
        (SpawnType, _assetName, MonsterLevel, _size, _spawnTime) = (type, assetName, monsterLevel, size, spawnDelay);

    protected override void Activated()
    {
        _battle = BattleContext.Current;
        _battle?.Spawner.Add(this);
        IsSpawnPending = true;
        _elapsed = 0;
        (SpawnImage.Enabled, SpawnImage.Opacity) = (true, 0);
        if (_spawnTime <= 0)
            Spawn();
    }

    protected override void FrameStep()
    {
        _elapsed += World.DeltaTime;
        if (!IsSpawnPending)
        {
            if (_elapsed >= EffectTime)
                Object.IsActive = false;
            return;
        }
        SpawnImage.Opacity = Math.Min(_elapsed / _spawnTime, 1);
        if (_elapsed >= _spawnTime)
            Spawn();
    }

    protected override void Deactivated()
    {
        IsSpawnPending = false;
        _battle?.Spawner.Remove(this);
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }

    private void Spawn()
    {
        _battle?.Spawn(_assetName, SpawnType, MonsterLevel, Object.Position, _size, false);
        IsSpawnPending = false;
        _elapsed = 0;
        SpawnImage.Enabled = false;
        SpawnEffect.Play();
    }
}
