namespace Quorvane.Tests;

/// <summary>A small fight with the skills of the real tables: a hero, what he has learned, and monsters by name.</summary>
public sealed class SkillFight : IDisposable
{
    private readonly Session _session;

    public List<string> Errors { get; } = [];

    public SkillFight(SkillName weapon = SkillName.None)
    {
        Log.SendTo(Errors.Add);
        _session = new Session(World);
        Lang.SetLanguage(LanguageCode.En);
        Battle = new TestBattle(new SkillManager());
        BattleContext.Current = Battle;
        Battle.StatOverrides[CharacterType.Player] = new() { [StatType.Attack] = 100, [StatType.Hp] = 100000 };
        Battle.StatOverrides[CharacterType.Monster_Normal] = new() { [StatType.Attack] = 1, [StatType.Hp] = 100000, [StatType.MoveSpeed] = 1 };
        Main.Instance.Register(new MonsterManager());
        Hero = Battle.AddHero(World, weapon);
        // Ignores errors of the setup, which lacks an account.
        Errors.Clear();
    }

    public World World { get; } = new();
    public TestBattle Battle { get; }
    public Player Hero { get; }

    public SkillController Learn(SkillName skill, int level = 1)
    {
        Hero.AddSkill(skill, level);
        return Hero.GetSkillController(skill)!;
    }

    public SkillData RowOf(SkillName skill) => Battle.SkillManager.GetSkillRef(skill)!;

    /// <summary>Learns its parent skills first.</summary>
    public void LearnWithParents(SkillName skill)
    {
        if (Battle.SkillManager.GetSkillRef(skill)?.ParentSkill is { } parent and not SkillName.None)
            LearnWithParents(parent);
        if (Hero.GetSkillController(skill) is null)
            Learn(skill);
    }

    /// <summary>Adds the ground and a camera that shows the battle.</summary>
    public Camera AddCamera()
    {
        World.Create("Ground").Add(new GroundView { Sprite = "ground_meadow" }).Object.IsActive = true;
        var rig = World.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        return rig.Add<Camera>();
    }

    public Monster Spawn(float x, float z, BigNumber? hp = null, MonsterKey key = MonsterKey.Monster_Footman)
    {
        var monster = ((IBattle)Battle).Spawn(key.ToString(), CharacterType.Monster_Normal, 0, new Vector3(x, 0, z), 1, false)!;
        if (hp is { } health)
        {
            monster.Stats.SetBaseStat(StatType.Hp, health);
            monster.Stats.CurrentHp = health;
        }
        return monster;
    }

    /// <summary>Another hero, as the arena has them.</summary>
    public Player SpawnRival(float x, float z)
    {
        Battle.StatOverrides[CharacterType.Player_Enemy] = Battle.StatOverrides[CharacterType.Player];
        var body = World.Create(HeroTemplate.Name);
        HeroTemplate.Build(body);
        (body.Position, body.Tag, body.Layer) = (new Vector3(x, 0, z), BattleLayers.EnemyTag, BattleLayers.Enemy);
        var rival = body.Get<Player>()!;
        Battle.Enemies.Add(rival);
        rival.InitCharacter(CharacterType.Player_Enemy, 0);
        body.IsActive = true;
        return rival;
    }

    public DamageInfo CreateHit(BigNumber damage) =>
        new(Hero, SkillName.None, SkillAttribute.None, damage, 0, Hero.GetSkillUniqueId(), true, Hero.Position, false, isTrueDamage: true);

    /// <summary>How often the hero's weapon skill casts in that time.</summary>
    public int CountCasts(float seconds)
    {
        var before = Hero.WeaponSkill!.UseCount;
        Run(seconds);
        return Hero.WeaponSkill.UseCount - before;
    }

    public void Run(float seconds, float frame = 0.02f) => Battle.Run(seconds, frame);

    public void Dispose()
    {
        World.Dispose();
        _session.Dispose();
        Log.SendTo(null);
    }
}
