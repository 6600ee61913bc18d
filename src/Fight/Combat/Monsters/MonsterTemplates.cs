using Engine.Physics;
using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Templates for monsters, their shots, markers and remains. Each monster's drawing is named after its kind.</summary>
public static class MonsterTemplates
{
    /// <summary>Bosses are also scaled up when they are spawned.</summary>
    private const float CrowdSize = 0.9f;
    private const float BossSize = 1.4f;

    /// <summary>Large enough to see the defended chest behind the hero.</summary>
    private const float GoldChestSize = 1.8f;

    /// <summary>For those that are scaled up twice as much as other bosses.</summary>
    private const float GrownBossSize = BossSize / 2;

    /// <summary>Where skills strike.</summary>
    private const float HitHeight = 1.4f;

    /// <summary>The drawing of a ring is 256 units wide; at this size it measures 1 across.</summary>
    internal const float RingSize = 100 / 256f;

    /// <summary>Marks the ground where a blow will fall.</summary>
    internal static readonly SKColor WarningColor = new(0xFF, 0x5A, 0x4D);

    /// <summary>Marks and shots lie in front of every crowd and boss, so that the player sees what is about to hit the hero.</summary>
    internal const int DangerOrder = HeroTemplate.Order - 1;

    private static readonly Dictionary<MonsterKey, Func<Monster>> MonsterFactories = new()
    {
        [MonsterKey.Monster_HeavyInfantry] = static () => new MonsterHeavyInfantry(),
        [MonsterKey.Monster_Shieldbearer] = static () => new MonsterShieldbearer(),
        [MonsterKey.Monster_Mage] = static () => new MonsterMage(),
        [MonsterKey.Monster_Bomberman] = static () => new MonsterBomberman(),
        [MonsterKey.Monster_Bard] = static () => new MonsterBard(),
        [MonsterKey.Monster_Necromancer] = static () => new MonsterNecromancer(),
        [MonsterKey.Monster_Skeleton] = WithLooseArms,
        [MonsterKey.Monster_SkeletonArcher] = WithLooseArms,
        [MonsterKey.Monster_MinerZombie] = static () => new MonsterMinerZombie(),
        [MonsterKey.Mimic] = static () => new Mimic(),
        [MonsterKey.Monster_CourtWizard_Fire] = static () => new MonsterCourtWizardFire(),
        [MonsterKey.Monster_CourtWizard_Ice] = static () => new MonsterCourtWizardIce(),
        [MonsterKey.Monster_SharpShooter] = static () => new MonsterSharpShooter(),
        [MonsterKey.Monster_SkeletonKing] = WithLooseArms,
        [MonsterKey.Monster_HeavyKnight] = WithLooseArms,
        [MonsterKey.Monster_Scarecrow] = static () => new TrainingDungeonBoss(),
        [MonsterKey.Monster_ZombieKing] = static () => new MonsterZombieKing(),
        [MonsterKey.Chest] = static () => new MonsterChest(),
        [MonsterKey.Arsenal_Chest] = static () => new ArsenalChest(),
        [MonsterKey.Monster_Shielder] = static () => new MonsterShielder(),
        [MonsterKey.Monster_Obelisk] = static () => new MonsterObelisk(),
        [MonsterKey.Monster_RuneDungeonBoss_0] = static () => new MonsterRuneDungeonBoss(),
        [MonsterKey.Monster_Excaliver] = static () => new MonsterExcaliver(),
        [MonsterKey.Monster_EternalIce] = static () => new MonsterEternalIce(),
        [MonsterKey.Monster_WindOfRenewal] = static () => new MonsterWindOfRenewal(),
        [MonsterKey.Monster_Crown] = static () => new MonsterCrown(),
        [MonsterKey.Monster_Hourglass] = static () => new MonsterHourglass(),
        [MonsterKey.Monster_BatteringRam] = static () => new MonsterBatteringRam(),
    };

    public static void Register(TemplateStore templates)
    {
        foreach (var key in Enum.GetValues<MonsterKey>())
        {
            if (key != MonsterKey.None)
                templates.Register(key.ToString(),
                    root => BuildMonster(root, key, MonsterFactories.GetValueOrDefault(key, static () => new Monster())()));
        }
        BossTemplates.Register(templates);
        templates.Register(nameof(GoldTempleChest), BuildGoldChest);
        templates.Register(nameof(MonsterSpawner), BuildSpawner);
        foreach (var name in (string[])["Mage_Monster_Projectile", "Normal_Range_Monster_Projectile"])
            templates.Register(name, shot => BuildShot(shot, name));
        templates.Register("Monster_BombExplosion", effect => BuildBurst(effect, "burst_Fire", 1));
        templates.Register("fx_AllStun", effect => BuildBurst(effect, "ring", 20));
        templates.Register("Fx_Monster_Dead", effect => BuildRemains(effect, SkillAttribute.None));
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            var currentElement = element;
            templates.Register("Fx_Monster_Dead_" + currentElement, effect => BuildRemains(effect, currentElement));
        }
    }

    private static Monster WithLooseArms() => new() { HasLooseArms = true };

    private static float SizeOf(MonsterKey key, Monster monster) => monster switch
    {
        TrainingDungeonBoss or MonsterRuneDungeonBoss or MonsterPatternBoss => GrownBossSize,
        _ when key.IsDrawnAsBoss() => BossSize,
        _ => CrowdSize,
    };

    private static void BuildMonster(SceneObject root, MonsterKey key, Monster monster)
    {
        var size = SizeOf(key, monster);
        (root.Tag, root.Layer) = (BattleLayers.EnemyTag, BattleLayers.Enemy);
        var (hitHeight, barHeight) = size switch
        {
            BossSize => (HitHeight, 4.5f),
            GrownBossSize => (1, 1.8f),
            _ => (HitHeight, 3.2f),
        };
        BuildBody(root, monster, root.Name, size, hitHeight, barHeight);
    }

    /// <summary>On the hero's layer, so monsters collide with it.</summary>
    private static void BuildGoldChest(SceneObject root)
    {
        root.Layer = BattleLayers.Player;
        BuildBody(root, new GoldTempleChest(), nameof(MonsterKey.Chest), GoldChestSize, HitHeight, barHeight: 5);
    }

    private static void BuildBody(SceneObject root, Character fighter, string figureName, float size, float hitHeight, float barHeight)
    {
        var figure = root.AddChild("Graphic").Add<FigureView>();
        (figure.FigureName, figure.Size) = (figureName, size);
        figure.Object.AddChild("HPPos").LocalPosition = new Vector3(0, barHeight, 0);
        root.AddChild("HitPos").LocalPosition = new Vector3(0, hitHeight, 0);
        root.Add<BoxCollider>();
        root.Add(fighter);
    }

    private static void BuildShot(SceneObject shot, string sprite)
    {
        (shot.Tag, shot.Layer) = (BattleLayers.EnemyTag, BattleLayers.EnemySkill);
        shot.Add(new SpriteView { Sprite = sprite, IsFlat = true, Order = DangerOrder });
        shot.Add(new CircleCollider { Radius = 0.3f });
        shot.Add<MonsterProjectile>();
    }

    private static void BuildSpawner(SceneObject marker)
    {
        var image = new SpriteView { Sprite = "ring", Size = RingSize, Order = -1 };
        var effect = new ParticleView { Style = ParticleStyle.Pop("burst_Dark"), PlaysOnActivation = false };
        marker.Add(image);
        marker.Add(effect);
        marker.Add(new MonsterSpawner { SpawnImage = image, SpawnEffect = effect });
    }

    private static void BuildBurst(SceneObject effect, string sprite, float width)
    {
        effect.Add(new ParticleView { Style = ParticleStyle.Pop(sprite) with { StartSize = RingSize * width, EndSize = RingSize * width } });
        effect.Add(new EffectController { Time = 0.4f });
    }

    private static void BuildRemains(SceneObject effect, SkillAttribute element)
    {
        effect.Add<FigureView>();
        effect.Add<FxMonsterDead>();
        if (element != SkillAttribute.None)
            effect.Add(new ParticleView { Style = ParticleStyle.Pop("burst_" + element), Offset = new Vector3(0, 0.8f, 0) });
        effect.Add(new EffectController { Time = 0.45f });
    }
}
