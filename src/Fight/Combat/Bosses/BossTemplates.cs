using Engine.Physics;
using static Quorvane.Combat.MonsterTemplates;

namespace Quorvane.Combat;

/// <summary>Templates for boss attacks. Areas are 1 unit wide before scaling.</summary>
public static class BossTemplates
{
    public const string Projectile = "Temp_BossSkill_Projectile";
    public const string Area = "Temp_BossSkill_AOE";

    public static void Register(TemplateStore templates)
    {
        templates.Register(Projectile, BuildProjectile);
        templates.Register(Area, BuildArea);
        templates.Register(nameof(BossSkillSpawner), BuildWarning);
    }

    private static void BuildProjectile(SceneObject shot)
    {
        shot.Layer = BattleLayers.EnemySkill;
        shot.Add(new SpriteView { Sprite = Projectile, Offset = new Vector3(0, 0.8f, 0), Order = DangerOrder });
        shot.Add(new CircleCollider { Radius = 0.35f });
        shot.Add<BossSkillObjectProjectile>();
    }

    private static void BuildArea(SceneObject area)
    {
        area.Layer = BattleLayers.EnemySkill;
        area.Add(new ParticleView { Style = ParticleStyle.Pop("burst_Dark") with { StartSize = RingSize, EndSize = RingSize } });
        area.Add(new CircleCollider { Radius = 0.5f });
        area.Add<BossSkillObjectAoe>();
    }

    private static void BuildWarning(SceneObject marker)
    {
        marker.Add(new SpriteView { Sprite = "ring_danger", Size = RingSize, Tint = WarningColor, Order = DangerOrder });
        marker.Add<BossSkillSpawner>();
    }
}
