namespace Quorvane.Battle;

/// <summary>Registers everything that battles spawn, by name, and which layers collide. Call once per game.</summary>
public static class BattleTemplates
{
    public static void Register()
    {
        var templates = ObjectPoolManager.Instance.Templates;
        BattleLayers.EnableContacts(Session.Current.World.Space);
        templates.Register(HeroTemplate.Name, HeroTemplate.Build);
        FighterVisuals.Register(templates);
        SkillVisuals.Register(templates);
        MonsterTemplates.Register(templates);
        DroppedItem.Register(templates);
    }
}
