using Engine.Physics;

namespace Quorvane.Tests.Skills;

/// <summary>A hero in an empty field, with the skills and enemies that a test gives him.</summary>
public sealed class SkillField : IDisposable
{
    private readonly Session _session;

    /// <param name="skills">Rows of the main skill table.</param>
    public SkillField(params SkillData[] skills)
    {
        _session = new Session(World);
        BattleLayers.EnableContacts(World.Space);
        Skills = new SkillManager(path => path == "Data/Skills" ? [.. skills] : []);
        Battle = new TestBattle(Skills);
        BattleContext.Current = Battle;
        Battle.StatOverrides[CharacterType.Player] = new() { [StatType.Attack] = 100, [StatType.Hp] = 1000, [StatType.SkillRange] = 20 };
        Battle.StatOverrides[CharacterType.Monster_Normal] = new() { [StatType.Attack] = 1, [StatType.Hp] = 1000000, [StatType.SkillRange] = 20 };
        Hero = Add<Player>(CharacterType.Player, Vector3.Zero);
        Battle.Player = Hero;
    }

    public World World { get; } = new();
    public SkillManager Skills { get; }
    public TestBattle Battle { get; }
    public Player Hero { get; }

    public Character AddEnemy(float x, float z, BigNumber? hp = null, CharacterType type = CharacterType.Monster_Normal)
    {
        var enemy = Add<Character>(type, new Vector3(x, 0, z));
        if (hp is { } given)
        {
            enemy.Stats.SetBaseStat(StatType.Hp, given);
            enemy.Stats.CurrentHp = given;
        }
        return enemy;
    }

    /// <summary>Gives a fighter a skill whose class is defined in a test.</summary>
    public T AddSkill<T>(Character owner, SkillData skill, int level = 1) where T : SkillController, new()
    {
        var holder = World.Create(skill.GetSkillKey());
        holder.SetParent(owner.Object, keepWorldPosition: false);
        var controller = holder.Add<T>();
        owner.OwnSkills[skill.GetSkillKey()] = controller;
        owner.SkillsByType.Clear();
        controller.InitSkillData(owner, skill.Clone(), level);
        holder.IsActive = true;
        return controller;
    }

    public void Run(float seconds, float frame = 0.02f) => Battle.Run(seconds, frame);

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
    }

    private T Add<T>(CharacterType type, Vector3 position) where T : Character, new()
    {
        var body = World.Create(type.ToString());
        body.Position = position;
        (body.Layer, body.Tag) = type == CharacterType.Player
            ? (BattleLayers.Player, BattleLayers.PlayerTag)
            : (BattleLayers.Enemy, BattleLayers.EnemyTag);
        body.Add(new BoxCollider { Size = new Vector2(0.8f, 0.8f) });
        var fighter = body.Add<T>();
        (type == CharacterType.Player ? Battle.PlayerAllies : Battle.Enemies).Add(fighter);
        fighter.InitCharacter(type, 0);
        body.IsActive = true;
        return fighter;
    }
}
