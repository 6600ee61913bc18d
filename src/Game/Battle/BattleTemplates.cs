namespace Quorvane.Battle;

/// <summary>Everything that battles put on the field, by name, and what of it meets what. Call it once for each game.</summary>
public static class BattleTemplates
{
    public static void Register()
    {
        var templates = ObjectPoolManager.Instance.Templates;
        BattleLayers.Connect(Session.Current.World.Space);
        templates.Register(HeroTemplate.Name, HeroTemplate.Build);
        FighterEffects.Register(templates);
        SkillEffects.Register(templates);
        MonsterTemplates.Register(templates);
        DroppedItem.Register(templates);
    }
}
