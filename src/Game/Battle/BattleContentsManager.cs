namespace Quorvane.Battle;

/// <summary>Knows the battle of each content and where in the lobby it belongs.</summary>
public static class BattleContentsManager
{
    private static readonly Dictionary<BattleContents, Func<BattleManager>> Managers = new()
    {
        [BattleContents.IdleStage] = static () => new IdleBattleManager(),
        [BattleContents.MainStage] = static () => new StageBattleManager(),
        [BattleContents.ChallengeMainStage] = static () => new StageBattleManager(),
        [BattleContents.Catacomb] = static () => new CatacombDungeon(),
        [BattleContents.GoldTemple] = static () => new GoldTempleDungeon(),
        [BattleContents.Arsenal] = static () => new ArsenalDungeon(),
        [BattleContents.Mine] = static () => new MineDungeon(),
        [BattleContents.TrainingIsland] = static () => new TrainingDungeon(),
        [BattleContents.Rune] = static () => new RuneDungeonBattleManager(),
        [BattleContents.PVP] = static () => new PVPBattleManager(),
    };

    private static readonly Dictionary<BattleContents, ViewLocale> Homes = new()
    {
        [BattleContents.MainStage] = ViewLocale.Main,
        [BattleContents.Catacomb] = ViewLocale.DungeonCatacomb,
        [BattleContents.GoldTemple] = ViewLocale.DungeonGoldTemple,
        [BattleContents.Arsenal] = ViewLocale.DungeonArsenal,
        [BattleContents.Mine] = ViewLocale.DungeonMine,
        [BattleContents.TrainingIsland] = ViewLocale.DungeonTrainingIsland,
        [BattleContents.CoOp] = ViewLocale.Dungeon,
        [BattleContents.PVP] = ViewLocale.DungeonPVP,
        [BattleContents.Rune] = ViewLocale.DungeonRune,
    };

    /// <summary>Adds the content's battle to the object; none for contents that aren't fought.</summary>
    public static BattleManager? AddBattleManager(SceneObject obj, BattleContents battleContents) =>
        Managers.TryGetValue(battleContents, out var create) ? (BattleManager)obj.Add(create()) : null;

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
        battle.isChallengeMode = contents == BattleContents.ChallengeMainStage;
        battle.InitBattleData(battle.isChallengeMode ? BattleContents.MainStage : contents, hero, level);
        return battle;
    }

    /// <summary>The lobby's screen of a content; none to stay where the player is.</summary>
    public static ViewLocale? HomeOf(BattleContents battleContents, bool isChallengeMode) =>
        isChallengeMode ? ViewLocale.MainPopupChallenge : Homes.TryGetValue(battleContents, out var home) ? home : null;

    /// <summary>What the result screen says: the title, this time's score, and the best one.</summary>
    public static (string Title, string Score, string Best) GetResultTexts(BattleContents contents, BigNumber score, BigNumber subScore)
    {
        var (shown, sub) = (score.GetUnitString(0), subScore.GetUnitString(0));
        var stages = Main.Instance.Get<StageManager>()!;
        var name = contents.GetBattleContentsName();
        var level = stages.GetContentsLevel(contents);
        var best = Lang.K.main_high_score;
        return contents switch
        {
            BattleContents.MainStage => (
                $"<size=50><color=#FFC556>{Lang.K.main_battlecontent_chapter(shown)}</color></size>\n"
                    + Lang.GetStringFromKey("chapter_name_" + (score - 1).GetUnitString(0)),
                $"{shown}-{sub}", $"{best} {stages.GetHighestStageString(false)}"),
            BattleContents.Catacomb or BattleContents.GoldTemple or BattleContents.Arsenal or BattleContents.Mine => (
                Lang.K.main_battlecontent_level(name, shown), Lang.K.main_battlecontent_level_score(shown), $"{best} {level}"),
            BattleContents.TrainingIsland => (
                name, Lang.K.main_battlecontent_stage_score(shown), Lang.K.main_battlecontent_stage(best, level)),
            BattleContents.Rune => (name, $"{Lang.K.main_battlecontent_stage_score(shown)} / {sub}", RuneBest(best)),
            _ => ("", "", ""),
        };
    }

    private static string RuneBest(string best)
    {
        var record = Main.Instance.Get<SaveManager>()!.GetSaveData().PlayDataExt.RuneDungeon;
        return $"{best} {Lang.K.main_battlecontent_stage_score(record?.BestStage ?? 0)} / {(record?.BestScore ?? BigNumber.Zero).GetUnitString(0)}";
    }
}
