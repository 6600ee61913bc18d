using Quorvane.Battle;
using Quorvane.Tests.Skills;
using Quorvane.Ui;

namespace Quorvane.Tests.Combat.Monsters;

/// <summary>A hero and the monsters that a test lets loose on him.</summary>
public sealed class MonsterField : IDisposable
{
    private readonly Arena _arena;

    public MonsterField(params SkillData[] skills)
    {
        _arena = new Arena(skills);
        Battle = new Field(_arena.Skills) { player = Hero };
        Battle.playerAllies.Add(Hero);
        BattleContext.Current = Battle;
        foreach (var type in Enum.GetValues<CharacterType>())
        {
            Battle.BaseStats[type] = new()
            {
                [StatType.Attack] = 10, [StatType.Hp] = 1000, [StatType.MoveSpeed] = 2, [StatType.SkillRange] = 5,
                [StatType.Weapon_AttackSpeed] = 1, [StatType.AttackDelay] = 0.2f,
            };
        }
        MonsterTemplates.Register(ObjectPoolManager.Instance.Templates);
    }

    public World World => _arena.World;
    public Player Hero => _arena.Hero;
    public Field Battle { get; }

    public Monster Spawn(MonsterKey key, float x, float z = 0, CharacterType type = CharacterType.Monster_Normal, float size = 1) =>
        ((IBattle)Battle).Spawn(key.ToString(), type, 0, new Vector3(x, 0, z), size, false)!;

    public T Spawn<T>(MonsterKey key, float x, float z = 0, CharacterType type = CharacterType.Monster_Normal) where T : Monster =>
        (T)Spawn(key, x, z, type);

    public DamageInfo Hit(BigNumber damage, SkillAttribute attribute = SkillAttribute.None) =>
        new(Hero, SkillName.None, attribute, damage, 0, Hero.GetSkillUniqueID(), false, Hero.Position, false, isTrueDamage: true);

    public void Run(float seconds, float frame = 0.02f)
    {
        for (var left = seconds; left > 0.001f; left -= frame)
        {
            Battle.enemyFinder.UpdateGrid(Battle.enemies);
            World.Step(frame);
        }
    }

    public void Dispose() => _arena.Dispose();

    /// <summary>Notes what falls to the ground.</summary>
    public sealed class Field(SkillManager skills) : TestBattle(skills), IBattle
    {
        public List<(DropItemType Item, long Amount)> Drops { get; } = [];

        void IBattle.DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet) => Drops.Add((type, amount));

        void IBattle.DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet) => Drops.Add((DropItemType.EXP_small, amount));
    }
}
