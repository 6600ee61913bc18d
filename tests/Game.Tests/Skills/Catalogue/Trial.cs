using System.Reflection;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>
/// A short fight with every event that skills may react to: the hero hits and is hit, walks, is healed, clears a wave,
/// uses his ultimate, and falls. Equal heroes leave equal traces.
/// </summary>
internal sealed partial class Trial : IDisposable
{
    /// <summary>Large numbers, so that rounding hides nothing.</summary>
    public const int Health = 1_000_000;

    private const float Frame = 0.04f;

    private static readonly Lazy<SkillManager> Skills = new(() => InSession(() => new SkillManager()));
    private static readonly Lazy<MonsterManager> Monsters = new(() => InSession(() => new MonsterManager()));

    private readonly Session _session;
    private readonly World _world;
    private readonly TestBattle _battle = new(Skills.Value);
    private readonly Player _hero;
    private readonly List<int> _trace = [];
    private List<int>? _baseline;
    private HashCode _moment;
    private int _strikes;
    private int _crowds;
    private bool _isDifferent;

    public static SkillManager GameSkills => Skills.Value;

    /// <param name="seed">0 for constant rolls: every chance comes true, and an extra roll doesn't change later ones.</param>
    public Trial(SkillName weapon, IReadOnlyDictionary<StatType, BigNumber> stats, int seed)
    {
        _world = new World(seed);
        if (seed == 0)
            Array.ForEach(typeof(RandomSource).GetFields(BindingFlags.Instance | BindingFlags.NonPublic), part => part.SetValue(_world.Random, 0u));
        Log.SendTo(static _ => { });
        _session = new Session(_world);
        BattleContext.Current = _battle;
        _battle.StatOverrides[CharacterType.Player] = new(stats);
        _battle.StatOverrides[CharacterType.Monster_Normal] = Enemy(1e8);
        _battle.StatOverrides[CharacterType.Monster_Elite] = Enemy(1e8);
        _battle.StatOverrides[CharacterType.Monster_Boss] = Enemy(1e9);
        Main.Instance.Register(Monsters.Value);
        Main.Instance.Register(Skills.Value);
        _hero = _battle.AddHero(_world, weapon);
    }

    public Player Hero => _hero;

    /// <summary>Its own cooldown doesn't count as an effect.</summary>
    public SkillName TestedSkill { get; init; } = SkillName.None;

    /// <summary>A hash of the visible state at each moment. Stops where it first differs from the baseline.</summary>
    /// <param name="rest">Seconds before enemies come.</param>
    public List<int> Run(float rest, List<int>? baseline = null)
    {
        _baseline = baseline;
        Rest(rest);
        Spawn();
        AdvanceTime(0.4f);
        foreach (var skill in _hero.OwnSkills.Values)
            skill.SetRemainCooltime(0);
        Struggle(0.05f);
        Walk(0.1f, 0.2f);
        AdvanceTime(1.2f);
        Afflict();
        _hero.ActivateWaveUpEffects();
        _hero.AddRageSeconds(1000, false);
        _hero.UseUltimateSkill();
        AdvanceTime(1);
        Struggle(0.05f);
        AdvanceTime(1.6f);
        Spawn();
        Afflict();
        _hero.Stats.CurrentHp = _hero.Stats.GetStat(StatType.Hp) * 0.2f;
        Struggle(0.005f);
        AdvanceTime(1.6f);
        _battle.SkillManager.AddSkillEffect(
            new EffectSkill(_battle.Enemies[^1], SkillName.None, SkillEffectType.Debuff, SkillEffectName.Debuff_Stun, 0, 0, false), _hero, 0.5f, "", 0);
        AdvanceTime(0.6f);
        Strike(100);
        Walk(1, 0.4f);
        AdvanceTime(0.4f);
        return _trace;
    }

    /// <summary>Before enemies come, the hero walks, stands and heals behind a shield.</summary>
    private void Rest(float seconds)
    {
        _hero.Stats.SetUpgradeStat(StatType.MoveSpeed_Mult, 0.2f);
        _hero.Stats.AddShield(SkillName.None, 0, Health * 0.2f, 0, false);
        _hero.Stats.CurrentHp *= 0.7f;
        Walk(1, 1);
        Walk(-1, 1);
        _hero.AddExp(1);
        AdvanceTime(seconds);
        _hero.Heal(Health, true);
    }

    private void Walk(float direction, float seconds)
    {
        _battle.MoveMode = true;
        _hero.Walk(direction * Vector3.UnitX);
        AdvanceTime(seconds);
        _hero.StopWalking();
        _battle.MoveMode = false;
    }

    private void Spawn()
    {
        // Monsters wobble by their object ids, which must not depend on how many objects a skill has made.
        typeof(World).GetField("_lastId", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(_world, _crowds += 100_000);
        for (var i = 0; i < 8; i++)
            Spawn(CharacterType.Monster_Normal, Flat.Direction(i * 45) * (2 + i % 3), MonsterKey.Monster_Footman);
        for (var i = 0; i < 4; i++)
            Spawn(CharacterType.Monster_Normal, Flat.Direction(i * 90 + 20) * 4.5f, MonsterKey.Monster_Archer);
        for (var i = 0; i < 6; i++)
            Spawn(CharacterType.Monster_Normal, Flat.Direction(i * 60) * 11, MonsterKey.Monster_Footman);
        Spawn(CharacterType.Monster_Elite, new Vector3(-2, 0, 2), MonsterKey.Monster_Footman);
        Spawn(CharacterType.Monster_Boss, new Vector3(0, 0, 2), MonsterKey.Monster_Footman);
        foreach (var enemy in _battle.Enemies)
            enemy.Stats.AddShield(SkillName.None, 1, 100_000, 0, false);
    }

    /// <summary>Alternating hits and heals, and one new shield.</summary>
    private void Struggle(float strength)
    {
        for (var i = 0; i < 10; i++)
        {
            Strike(strength);
            _hero.Heal(Health * 0.01f, true);
            if (i == 5)
                _hero.Stats.AddShield(SkillName.None, 1, Health * 0.02f, 0, false);
            AdvanceTime(0.08f);
        }
    }

    /// <summary>
    /// Every element strikes two footmen often and the archers a few times. They heal a little; then the footmen are nearly
    /// dead, and each element kills one.
    /// </summary>
    private void Afflict()
    {
        var living = _battle.Enemies.FindAll(enemy => enemy is { IsDead: false, Type: CharacterType.Monster_Normal });
        var archers = living.FindAll(enemy => enemy.Key == (int)MonsterKey.Monster_Archer);
        var footmen = living.Except(archers).ToList();
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            for (var i = 0; i < 20; i++)
            {
                footmen[i % 2].Damaged(HitOf(element, 10));
                archers[i % archers.Count].Damaged(HitOf(element, 10));
            }
        }
        foreach (var enemy in living)
            enemy.Heal(1000, false);
        AdvanceTime(0.4f);
        foreach (var enemy in footmen)
            enemy.Stats.CurrentHp *= 0.002f;
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
            footmen[(int)element].Damaged(HitOf(element, 1e7));
    }

    private DamageInfo HitOf(SkillAttribute element, double damage) =>
        new(_hero, SkillName.None, element, damage, 0, _hero.GetSkillUniqueId(), true, _hero.Position, false);

    public void Dispose()
    {
        _world.Dispose();
        _session.Dispose();
        Log.SendTo(null);
    }

    private static Dictionary<StatType, BigNumber> Enemy(double hp) => new()
    {
        [StatType.Attack] = 20_000,
        [StatType.Hp] = hp,
        [StatType.Defence] = 0.2f,
        [StatType.MoveSpeed] = 2,
        [StatType.SkillRange] = 8,
        [StatType.AttackDelay] = 0.1f,
    };

    private static T InSession<T>(Func<T> make)
    {
        using var session = new Session(new World());
        return make();
    }

    private void Spawn(CharacterType type, Vector3 position, MonsterKey key) =>
        ((IBattle)_battle).Spawn(key.ToString(), type, 0, position, 1, false);

    /// <summary>A different enemy each time hits the hero for that share of his health.</summary>
    private void Strike(float strength)
    {
        var attackers = _battle.Enemies.FindAll(enemy => !enemy.IsDead);
        if (attackers.Count == 0)
            return;
        var attacker = attackers[_strikes++ % attackers.Count];
        var element = _strikes % 3 == 0 ? SkillAttribute.Fire : SkillAttribute.None;
        _hero.Damaged(new DamageInfo(attacker, SkillName.None, element, Health * strength, 0, attacker.GetSkillUniqueId(), true, attacker.Position, true));
    }

    private void AdvanceTime(float seconds)
    {
        for (var left = seconds; left > 0.001f && !_isDifferent; left -= Frame)
        {
            _battle.Step(Frame);
            if (_world.Frame % 5 == 0)
                RecordState();
        }
    }
}
