namespace Quorvane.Tests;

/// <summary>Battles where several things happen at once.</summary>
internal sealed partial class Monkey
{
    /// <summary>Seconds until a battle counts as hung, with an overpowered hero.</summary>
    private const float MaxBattleSeconds = 1500;

    private const float GreatStrength = 1e6f;

    private static readonly (string Name, Func<BattleManager, bool> HasCome)[] Moments =
    [
        ("a choice", static battle => battle.Choices.Current is not null),
        ("an ultimate", static battle => battle.Player is { IsPlayingUltimate: true }),
        ("a level-up", static battle => battle.Player is { StartLevelUpAnimation: true }),
        ("a boss", static battle => battle.Enemies.Exists(static enemy => enemy is { Type: CharacterType.Monster_Boss, IsDead: false })),
        ("a drop", static battle => battle.DropItems.Count > 0),
        ("some frame", static _ => true),
    ];

    private static readonly (string Name, Action<BattleManager, Player> Cause)[] Accidents =
    [
        ("the hero dies", static (_, hero) => hero.Dead(null, null, true)),
        ("the hero nearly dies", static (_, hero) => hero.Stats.CurrentHp = 1),
        ("all enemies die", static (battle, hero) => Strike(battle, hero, static _ => true)),
        ("the elites die", static (battle, hero) => Strike(battle, hero, static enemy => enemy.IsEliteMonster)),
        ("the time runs out", static (battle, _) => battle.BattleRemainTime = Math.Min(battle.BattleRemainTime, 0.01f)),
        ("bombers appear", static (battle, hero) => Surround(battle, hero, MonsterKey.Monster_Bomberman)),
        ("chests appear", static (battle, hero) => Surround(battle, hero, MonsterKey.Chest)),
        ("a wheel of fortune drops", static (battle, hero) => battle.DropItem(DropItemType.Roulette, hero.Position, 1, false, true)),
        ("the hero levels up", static (_, hero) => hero.LevelUp()),
        ("the ultimate is ready", static (_, hero) => hero.AddRageSeconds(float.MaxValue, false)),
        ("the hero is stunned", static (_, hero) => hero.AddCCState(null, SkillEffectName.Debuff_Stun, 5, true, false)),
        ("the player gives up", static (battle, _) => battle.Leave()),
    ];

    private void FightThroughAccidents()
    {
        _game.Until(static () => !GameSceneConfig.Instance.IsChanging);
        CloseEverything();
        // The first chapters have lessons.
        var (contents, level) = (Battles[_random.Range(0, Battles.Length)], _random.Range(2, 20));
        Perform($"{contents} {level}", () => Fight(contents, contents is BattleContents.Rune ? 0 : level));
        _game.Until(static () => !GameSceneConfig.Instance.IsChanging);
        var battle = BattleManager.Instance!;
        // The last waves are those that matter.
        battle.BattleWaveLevel = Math.Max(battle.BattleWaveLevel, battle.BattleWaves.Length - _random.Range(1, 5));
        battle.SetAutoPlayMode(true);
        Wait(0.1f);
        for (var rounds = _random.Range(1, 4); rounds > 0; rounds--)
        {
            var (moment, hasCome) = Moments[_random.Range(0, Moments.Length)];
            for (var remaining = 20f; remaining > 0 && !(battle.IsBattleStart && hasCome(battle)); remaining -= 0.03f)
                Wait(0.03f);
            _acts.Enqueue(moment);
            for (var accidents = _random.Range(1, 4); accidents > 0 && battle is { IsBattleStart: true, Player: { } hero }; accidents--)
            {
                var (name, cause) = Accidents[_random.Range(0, Accidents.Length)];
                Try(() => Perform(name, () => cause(battle, hero)));
            }
        }
        FinishBattle(battle);
    }

    private void FinishBattle(BattleManager battle)
    {
        if (battle is { IsBattleEnd: false, Player.Stats: { } stats })
        {
            stats.SetBaseStat(StatType.Attack, GreatStrength);
            stats.SetBaseStat(StatType.Hp, GreatStrength);
        }
        for (var end = Now + MaxBattleSeconds; battle.Exists() && battle.Result is null;)
        {
            Wait(1);
            CloseEverything();
            if (Now < end)
                continue;
            Report($"{battle.BattleContents} never ends");
            break;
        }
        Wait(1);
        if (battle.Exists())
            battle.GoHome();
    }

    private static void Strike(BattleManager battle, Player hero, Func<Character, bool> isTarget)
    {
        foreach (var enemy in battle.Enemies.Where(isTarget).ToArray())
            enemy.Dead(hero, null, true);
    }

    private static void Surround(BattleManager battle, Player hero, MonsterKey key)
    {
        for (var angle = 0; angle < 360; angle += 30)
            battle.Spawn(key.ToString(), CharacterType.Monster_Normal, 0, hero.Position + Flat.Direction(angle) * 2.5f, 1, false);
    }
}
