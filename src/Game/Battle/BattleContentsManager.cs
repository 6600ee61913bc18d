namespace Quorvane.Battle;

/// <summary>Knows the battle of each content and where in the lobby it belongs.</summary>
public static class BattleContentsManager
{
    private static readonly Dictionary<BattleContents, Func<BattleServices, BattleManager>> Managers = new()
    {
        [BattleContents.IdleStage] = static services => new IdleBattleManager(services),
        [BattleContents.MainStage] = static services => new StageBattleManager(services, Main.Instance.Get<ChallengeModeManager>()),
        [BattleContents.ChallengeMainStage] = static services => new StageBattleManager(services, Main.Instance.Get<ChallengeModeManager>()),
        [BattleContents.Catacomb] = static services => new CatacombDungeon(services),
        [BattleContents.GoldTemple] = static services => new GoldTempleDungeon(services),
        [BattleContents.Arsenal] = static services => new ArsenalDungeon(services),
        [BattleContents.Mine] = static services => new MineDungeon(services),
        [BattleContents.TrainingIsland] = static services => new TrainingDungeon(services),
        [BattleContents.Rune] = static services => new RuneDungeonBattleManager(services, Main.Instance.Get<RuneDungeonManager>()),
        [BattleContents.CoOp] = static services => new CoopBattleManager(services),
        [BattleContents.PVP] = static services => new PvpBattleManager(services, Main.Instance.Get<PvpManager>()),
    };

    /// <summary>Adds the content's battle to the object; null for contents without one.</summary>
    public static BattleManager? AddBattleManager(SceneObject obj, BattleContents battleContents) =>
        Managers.TryGetValue(battleContents, out var create) ? (BattleManager)obj.Add(create(BattleServices.Gather())) : null;

    /// <summary>Starts a battle in place of the running one.</summary>
    public static BattleManager? StartBattle(Player hero, BattleContents contents, int level)
    {
        if (BattleManager.Instance is { } running && running.Exists())
            running.Object.Destroy();
        var holder = hero.World.Create(nameof(BattleManager));
        holder.IsActive = true;
        if (AddBattleManager(holder, contents) is not { } battle)
        {
            holder.Destroy();
            return null;
        }
        battle.IsChallengeMode = contents == BattleContents.ChallengeMainStage;
        battle.InitBattleData(battle.IsChallengeMode ? BattleContents.MainStage : contents, hero, level);
        return battle;
    }

    /// <summary>The lobby screen of a content; null to stay where the player is.</summary>
    public static ViewLocale? GetLobbyScreen(BattleContents battleContents, bool isChallengeMode) =>
        isChallengeMode ? ViewLocale.MainPopupChallenge
        : battleContents is BattleContents.MainStage ? ViewLocale.Main
        : Dungeon.Find(battleContents)?.Locale;

    /// <summary>The texts of the result screen: this battle's score and the best one so far.</summary>
    public static (string Score, string Best) GetResultTexts(BattleResult result, BattleServices services)
    {
        var stages = services.Stages;
        var (score, level) = (result.Score, stages.GetLevelsWon(result.Contents));
        return result.Contents switch
        {
            BattleContents.MainStage => (FormatChapterScore(stages.Definitions.MainStageData[score.ToInt() - 1], result), stages.GetHighestStageString(false)),
            BattleContents.CoOp => ($"{Lang.K.main_wave} {result.SubScore}", level > 0 ? $"{Lang.K.main_wave} {level}" : Lang.K.main_none_record),
            BattleContents.Rune => (FormatRuneScore(score, result.SubScore), FormatRuneBest(services.Saves)),
            _ => (Lang.K.main_battlecontent_level_score(score), level > 0 ? Lang.K.main_battlecontent_level_score(level) : Lang.K.main_none_record),
        };
    }

    /// <summary>The player's best level, and the best score where there is one. Neither ever falls.</summary>
    public static (int Level, BigInteger Score) GetBest(BattleContents contents, BattleServices services) => contents switch
    {
        BattleContents.MainStage => (services.Stages.GetHighestStageToInt(), 0),
        BattleContents.Rune => services.Saves.GetSaveData().PlayDataExt.RuneDungeon is { } record ? (record.BestStage, record.BestScore) : default,
        _ => (services.Stages.GetLevelsWon(contents), 0),
    };

    /// <summary>Boss chapters have no waves to count, so name the boss.</summary>
    private static string FormatChapterScore(BattleStageData chapter, BattleResult result) =>
        chapter.BattleWaveType == BattleWaveType.BossWave ? chapter.BossKey.GetMonsterName() : $"{result.Score}-{result.SubScore}";

    private static string FormatRuneScore(BigNumber stage, BigNumber damage) => $"{Lang.K.main_battlecontent_stage_score(stage)} / {damage.GetUnitString(0)}";

    private static string FormatRuneBest(SaveManager saves)
    {
        var record = saves.GetSaveData().PlayDataExt.RuneDungeon;
        return FormatRuneScore(record?.BestStage ?? 0, record?.BestScore ?? 0);
    }
}
