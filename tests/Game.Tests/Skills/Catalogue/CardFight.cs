using Engine.Physics;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>One hit on an enemy.</summary>
/// <param name="Share">Its damage as a share of the hero's attack.</param>
internal sealed record Blow(SkillName Skill, float Share, double Time, Character Target);

/// <summary>A hero who learns one card, and enemies who stand still, survive everything and record each hit.</summary>
internal sealed partial class CardFight : IDisposable
{
    public const float Attack = 100_000;
    public const float Health = 1_000_000;

    private const float Frame = 0.02f;

    private static readonly Lazy<List<GearSkill>> GearSkills = new(GearSkill.FindAll);

    private readonly Session _session;
    private readonly TestBattle _battle = new(Trial.GameSkills);

    public CardFight(SkillName card)
    {
        Row = Trial.GameSkills.GetSkill(card)!;
        if (Row.IsModular)
            Row.ParentSkill = ModularSkillData.Parents.First(parent => ModularSkillData.GetModularSkill(parent).Contains(card));
        Log.SendTo(static _ => { });
        _session = new Session(World);
        BattleContext.Current = _battle;
        Main.Instance.Register(Trial.GameSkills);
        Lang.SetLanguage(LanguageCode.En);
        _battle.StatOverrides[CharacterType.Player] = new() { [StatType.Attack] = Attack, [StatType.Hp] = Health, [StatType.MoveSpeed] = 5 };
        _battle.StatOverrides[CharacterType.Monster_Normal] = new() { [StatType.Attack] = 1, [StatType.Hp] = 1e15, [StatType.MoveSpeed] = 2 };
        Hero = _battle.AddHero(World, WeaponOf(Row));
        Surround(6, 4);
        _foe = Enemy;
        LearnPrerequisites(Row);
        foreach (var prerequisite in GearSkillOf(card)?.Prerequisites ?? [])
            Learn(prerequisite);
    }

    public World World { get; } = new(1);
    public Player Hero { get; }
    public SkillData Row { get; }
    public List<Blow> Blows { get; } = [];
    public List<Character> Enemies => _battle.Enemies;
    public Character Enemy => Enemies[0];

    /// <summary>The card's text as this hero reads it.</summary>
    public string Read() => SkillTextTests.StripMarkup(Row.GetSkillDescription(1, reader: Hero));

    /// <summary>The unowned skill from which the text takes its numbers.</summary>
    public SkillController Sample => Trial.GameSkills.GetSample(Row, 0, Hero);

    public SkillController Learn(SkillName skill)
    {
        Hero.AddSkill(skill, 1);
        return Hero.GetSkillController(skill)!;
    }

    /// <summary>Learns the card unless he has it. The constructor has already taught him its prerequisites.</summary>
    public SkillController LearnCard()
    {
        if (!Hero.OwnSkills.ContainsKey(Row.GetSkillKey()))
            Hero.AddSkill(Row.Clone(), 1);
        return Hero.OwnSkills[Row.GetSkillKey()];
    }

    private void LearnPrerequisites(SkillData row)
    {
        foreach (var needed in row.Prerequisite.Select(static needed => needed.Key).Append(row.ParentSkill)
            .Where(needed => needed != SkillName.None && Hero.GetSkillController(needed) is null))
        {
            LearnPrerequisites(Trial.GameSkills.GetSkill(needed)!);
            Learn(needed);
        }
    }

    /// <summary>Puts more enemies in a ring around the hero.</summary>
    public CardFight Surround(int enemies, float distance)
    {
        for (var i = 0; i < enemies; i++)
            AddEnemy(Flat.Direction(i * 360f / enemies) * distance);
        return this;
    }

    public void Run(float seconds, Action? everyFrame = null) => _battle.Run(seconds, Frame, () =>
    {
        foreach (var enemy in _battle.Enemies)
            ((RecordingEnemy)enemy).StandStill();
        everyFrame?.Invoke();
    });

    /// <summary>Hits with the hero's full attack; returns the share that lands.</summary>
    public float Hit(Character target, bool isWeapon = true, SkillAttribute element = SkillAttribute.None, int critical = 0)
    {
        var before = Blows.Count;
        target.Damaged(new DamageInfo(Hero, SkillName.None, element, Attack, critical, Hero.GetSkillUniqueId(), true, Hero.Position, isWeapon));
        return Blows.Skip(before).Single(static blow => blow.Skill == SkillName.None).Share;
    }

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
        Log.SendTo(null);
    }

    /// <summary>The weapon the card needs, or daggers: chances depend on attack time, and theirs differs most from the default sword's.</summary>
    private static SkillName WeaponOf(SkillData card) =>
        card.Prerequisite.Select(static needed => needed.Key).Append(card.SkillKey).Append(card.ParentSkill)
            .Append(GearSkillOf(card.SkillKey)?.Weapon ?? SkillName.None)
            .Append(SkillNameCache.Find($"{card.SkillKey}".Split('_')[0]))
            .FirstOrDefault(static skill => skill.IsWeaponSkill(), SkillName.Dagger);

    private static GearSkill? GearSkillOf(SkillName card) => GearSkills.Value.Find(gearSkill => gearSkill.Skill == card);

    private void AddEnemy(Vector3 position)
    {
        var body = World.Create("Enemy");
        (body.Position, body.Layer, body.Tag) = (position, BattleLayers.Enemy, BattleLayers.EnemyTag);
        body.Add(new BoxCollider { Size = new Vector2(0.8f, 0.8f) });
        var enemy = new RecordingEnemy(this);
        body.Add(enemy);
        _battle.Enemies.Add(enemy);
        enemy.InitCharacter(CharacterType.Monster_Normal, 0);
        body.IsActive = true;
    }

    private sealed class RecordingEnemy(CardFight fight) : Character
    {
        private Vector3? _position;

        /// <summary>Undoes any push or pull.</summary>
        public void StandStill() => Object.Position = _position ??= Object.Position;

        public override bool Damaged(DamageInfo damage)
        {
            var name = SkillNameCache.Get(damage.SkillName);
            var before = DamageShareOf(name);
            var hasLanded = base.Damaged(damage);
            if (hasLanded)
                fight.Blows.Add(new Blow(damage.SkillName, DamageShareOf(name) - before, World.Time, this));
            return hasLanded;
        }

        private float DamageShareOf(string skill) => (fight.Hero.SkillDamageMeter.DamageMeter.GetValueOrDefault(skill) / CardFight.Attack).ToFloat();
    }
}
