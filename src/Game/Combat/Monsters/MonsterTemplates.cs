/*
 * Registers a builder for each monster kind, for the spawner, for the monsters' shots and for the
 * remains of the dead. Register stores each builder under a name in the TemplateStore; a builder
 * runs when it is called with a SceneObject, and fills that object with parts. Kinds and SizeOf
 * decide what sets one monster apart from another, and BuildMonster does the rest alike for all of
 * them.
 */
using Engine.Physics;
using Quorvane.Ui;

namespace Quorvane.Combat;

/// <summary>How monsters, their shots and the marks they leave are built. Each monster's drawing bears the name of its kind.</summary>
public static class MonsterTemplates
{
    /// <summary>Drawings of bosses are twice as large, and bosses are scaled up when they are spawned.</summary>
    private const float CrowdSize = 0.9f;
    private const float BossSize = 0.7f;

    /// <summary>
    /// Holds factories, not monsters, so each body that is built gets a Monster of its own. A kind
    /// without an entry here becomes a plain Monster.
    /// </summary>
    private static readonly Dictionary<MonsterKey, Func<Monster>> Kinds = new()
    {
        [MonsterKey.Monster_Skeleton] = Undead,
        [MonsterKey.Monster_SkeletonArcher] = Undead,
        [MonsterKey.Monster_SkeletonKing] = Undead,
        [MonsterKey.Monster_Scarecrow] = Undead,
    };

    public static void Register(TemplateStore templates)
    {
        foreach (var key in Enum.GetValues<MonsterKey>())
        {
            // None stands for no monster and gets no template. The kind is looked up and created
            // inside the builder, so nothing is made until a body is built.
            if (key != MonsterKey.None)
                templates.Register(key.ToString(), body => BuildMonster(body, Kinds.GetValueOrDefault(key, static () => new Monster())(), SizeOf(key)));
        }
        templates.Register(nameof(MonsterSpawner), BuildSpawner);
        foreach (var name in (string[])["Mage_Monster_Projectile", "Normal_Range_Monster_Projectile"])
            templates.Register(name, shot => BuildShot(shot, name));
        templates.Register("Fx_Monster_Dead", effect => BuildRemains(effect, SkillAttribute.None));
        // Counts through the enum values, so Fire to Dark must stay consecutive and in this order.
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            // A for loop has one variable for all its rounds. Without this copy, each builder
            // would see the value after the last round, one past Dark.
            var own = element;
            templates.Register("Fx_Monster_Dead_" + own, effect => BuildRemains(effect, own));
        }
    }

    private static Monster Undead() => new() { HasLooseArms = true };

    /// <summary>
    /// Compares enum values: a kind placed between Monster_HeavyKnight and Monster_ZombieKing in
    /// MonsterKey counts as a boss.
    /// </summary>
    private static float SizeOf(MonsterKey key) => key is >= MonsterKey.Monster_HeavyKnight and <= MonsterKey.Monster_ZombieKing ? BossSize : CrowdSize;

    private static void BuildMonster(SceneObject body, Monster monster, float size)
    {
        (body.Tag, body.Layer) = (BattleLayers.EnemyTag, BattleLayers.Enemy);
        var puppet = body.AddChild("Graphic").Add<PuppetView>();
        (puppet.Character, puppet.Size) = (body.Name, size);
        body.AddChild("HitPos").LocalPosition = new Vector3(0, 0.8f, 0);
        body.AddChild("HPPos").LocalPosition = new Vector3(0, 2, 0);
        body.Add<BoxCollider>();
        body.Add(monster);
    }

    private static void BuildShot(SceneObject shot, string sprite)
    {
        (shot.Tag, shot.Layer) = (BattleLayers.EnemyTag, BattleLayers.EnemySkill);
        shot.Add(new SpriteView { Sprite = sprite, IsFlat = true });
        shot.Add(new CircleCollider { Radius = 0.3f });
        shot.Add<Monster_Projectile>();
    }

    private static void BuildSpawner(SceneObject marker)
    {
        var image = new SpriteView { Sprite = "ring", IsFlat = true };
        var effect = new ParticleView { Style = ParticleStyle.Pop("burst_Dark"), PlaysOnActivation = false };
        marker.Add(image);
        marker.Add(effect);
        // The spawner gets the very views that were added to the marker, so it can control them
        // directly.
        marker.Add(new MonsterSpawner { spawnImage = image, spawnEffect = effect });
    }

    private static void BuildRemains(SceneObject effect, SkillAttribute element)
    {
        effect.Add<PuppetView>();
        effect.Add<Fx_Monster_Dead>();
        // Remains without an element show no burst.
        if (element != SkillAttribute.None)
            effect.Add(new ParticleView { Style = ParticleStyle.Pop("burst_" + element), Offset = new Vector3(0, 0.8f, 0) });
        effect.Add(new EffectController { time = 0.45f });
    }
}
