namespace Quorvane.Skills;

/// <summary>The objects of the active skills that the catalogue itself defines. Areas measure 1 across at size 1.</summary>
internal static class ActiveTemplates
{
    private const float Area = 0.5f;

    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        ["Tuskel_Ultimate"] = new(() => new Ult_Tuskel_Area()) { Radius = Area },
        ["ChainLightning_Projectile"] = new(() => new ChainLightning_Projectile()),
        ["IceSpike_Projectile"] = new(() => new IceSpike_Projectile()) { Radius = 0.3f },
        ["FlameSpear_Projectile"] = new(() => new FlameSpear_Projectile()) { Box = new Vector2(0.5f, 1.6f) },
        ["DarkOrb_Projectile"] = new(() => new DarkOrb_Projectile()) { Radius = Area },
        ["LightningNova_Dot_SkillObject"] = new(() => new LightningNova_Dot_SkillObject()) { Radius = Area },
        ["Sanctuary_Area"] = new(() => new Sanctuary_Area()) { Radius = Area },
        ["Galeforce_Explosion"] = new(() => new Galeforce_Explosion()) { Radius = Area },
        ["Galeforce_360_Explosion"] = new(() => new Galeforce_Explosion()) { Radius = Area },
        ["BlackHole_Explosion"] = new(() => new BlackHole_Explosion()) { Radius = Area },
        ["BurningGround_Explosion"] = new(() => new BurstArea()) { Radius = Area },
        ["DarkOrb_Projectile_Explosion"] = new(() => new BurstArea()) { Radius = Area },
        ["Tornado_2_Explosion"] = new(() => new Tornado_2_Explosion()) { Radius = Area },
        ["Thunderbolt_Explosion"] = new(() => new Thunderbolt_Explosion()) { Radius = Area },
        ["Fire_Strike_Explosion"] = new(() => new Fire_Strike_Explosion()) { Radius = Area },
        ["Lightning_Strike_Explosion"] = new(() => new BurstArea()) { Radius = Area },
        ["Dark_Strike_Explosion"] = new(() => new Dark_Strike_Explosion()) { Radius = Area },
        ["Discharge_SkillObject"] = new(() => new BurstArea()) { Radius = Area },
    };
}
