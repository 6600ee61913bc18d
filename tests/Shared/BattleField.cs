using Engine.Physics;

namespace Quorvane.Tests;

/// <summary>A battle in its own world, where tests place heroes and enemies.</summary>
public sealed class BattleField : TestBattle, IDisposable
{
    private readonly Session _session;

    public BattleField(int seed = 1) : base(new SkillManager(_ => []))
    {
        _session = new Session(new World(seed));
        BattleContext.Current = this;
        BattleLayers.EnableContacts(World.Space);
        ObjectPoolManager.Instance.Templates.Register(HeroTemplate.Name, HeroTemplate.Build);
    }

    public World World => _session.World;

    public Player AddHero(CharacterType type = CharacterType.Player)
    {
        var hero = ObjectPoolManager.Instance.GetObject(HeroTemplate.Name)!.Get<Player>()!;
        if (type == CharacterType.Player)
            Player = hero;
        hero.Object.IsActive = true;
        hero.InitCharacter(type, 0);
        PlayerAllies.Add(hero);
        return hero;
    }

    public Character AddEnemy(CharacterType type = CharacterType.Monster_Normal, float x = 3, float z = 0)
    {
        var body = World.Create(type.ToString());
        (body.Tag, body.Layer, body.Position) = (BattleLayers.EnemyTag, BattleLayers.Enemy, new Vector3(x, 0, z));
        body.Add<BoxCollider>();
        var enemy = body.Add<Character>();
        enemy.InitCharacter(type, 0);
        body.IsActive = true;
        Enemies.Add(enemy);
        return enemy;
    }

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
    }
}
