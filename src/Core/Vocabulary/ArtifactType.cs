namespace Quorvane.Core;

public enum ArtifactType
{
    None = 0, HunterDagger, FlameHeart, SharpIceArmor, FrostyShoulderCharm, EnchantedArrowTip, SpellGuardAmulet,
    TigerClaw, HunterGloves, SpellGuardArmor,
    HunterBoots = 10, SiegeBreakerPlate, OnSlaughtArrowTip, OnSlaughtGreaves, GreedAmulet, GreedGloves, GreedRobe,
    DragonScale, BurningGloves, FlameGreaves,
    IceGloves = 20, SpellGuardMantle, ThunderStoneCharm, PhantomRobe, SiegeBreakerBuckler, AncientLegendPlate,
    AncientLegendSheath, ShadowRobe, PhantomGloves, ArcaneAmulet,
    GoldenMantle = 30, GoldenShoulderPlate, GoldenAmulet, PhoenixDown, AncientLegendGloves, AncientLegendBoots,
    SiegeBreakerHammer, SiegeBreakerHelm, OnSlaughtAmulet, OnSlaughtMantle,
    EternalAmulet = 40, EternalRune, EternalWings, TurtleMirror,
}
