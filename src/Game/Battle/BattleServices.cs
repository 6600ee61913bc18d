namespace Quorvane.Battle;

/// <summary>What every battle works with.</summary>
/// <param name="Network">Null when nobody is signed in; such battles upload no clear log.</param>
public sealed record BattleServices(StageManager Stages, SkillManager Skills, AbilityManager Abilities, MonsterManager Monsters,
    ItemManager Items, QuestManager Quests, SaveManager Saves, StatManager Stats, FollowedRun FollowedRun, NetworkManager? Network)
{
    public static BattleServices Gather()
    {
        var main = Main.Instance;
        return new BattleServices(main.Get<StageManager>(), main.Get<SkillManager>(), main.Get<AbilityManager>(), main.Get<MonsterManager>(),
            main.Get<ItemManager>(), main.Get<QuestManager>(), main.Get<SaveManager>(), main.Get<StatManager>(), main.Get<FollowedRun>(),
            main.Find<NetworkManager>());
    }
}
