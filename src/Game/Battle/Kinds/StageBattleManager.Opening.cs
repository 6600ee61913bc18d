namespace Quorvane.Battle;

// The opening: first choices, and the four obelisks that confine the hero to a small ring.
public sealed partial class StageBattleManager
{
    private const float ObeliskDistance = 7.7f;
    private const int MinObeliskWaves = 10;
    private const int ObeliskHpFactor = 10;
    private const float ObeliskRingScale = 3;
    private const int BonusLevels = 10;
    private const int LevelForSecondAugment = 9;
    private const float TreasureDistance = 15;

    /// <summary>Counted from 0.</summary>
    private const int FirstChapterWithAdChests = 4;

    private static readonly float[] ObeliskStrengths = [0.25f, 0.5f, 0.75f, 1];

    public void ShowAugmentSelect(bool isFirstPick)
    {
        if (Services.Abilities.ValueOf(AbilityType.PreSkillSelect) > 0)
            Choices.Add(new AugmentChoice(isFirstPick));
    }

    public void RemoveObelisk(Character obelisk, bool isReward)
    {
        if (!ObeliskList.Remove(obelisk) || ObeliskList.Count > 0)
            return;
        MoveMode = true;
        // A press still aimed at the last obelisk mustn't start a walk.
        Player!.IsPressedJoystick = false;
        ZoomToSpawnDistance();
        MagneticField.Instance?.ShowEdge(FieldDiameter);
        Player.PlayerTalking(PlayerTalkingType.Free);
        if (!isReward)
            return;
        Notices.Current?.Toast(Lang.K.main_battle_submission_main_reward);
        StartRoutine(TeachWalking());
        // Reward walking with a distant chest, except in the first chapter, which teaches enough already.
        if (!IsFirstChapter)
            Spawn(nameof(MonsterKey.Chest), CharacterType.Object, 0,
                GetRandomSpawnPosition(Player.Position, TreasureDistance, TreasureDistance, true), 1, false);
    }

    private void CharacterStartAnimation()
    {
        if (!IsChallengeMode && BattleLevel == 1)
            StartRoutine(GameSpeedTutorial());
        if (!IsChallengeMode && BattleLevel == 0 && StageManager.Record is { Chapter: 0, Wave: <= LastUltimateLesson } record)
        {
            StartRoutine(StartUltimateTutorial());
            if (record.Wave < 1)
            {
                StartRoutine(StartFirstBattleAnimation());
                return;
            }
        }
        ZoomToSpawnDistance();
        IsInit = true;
        CreateObelisk();
        BattleStart(IsChallengeMode ? 1 : 0);
        SetMission();
        ShowAugmentSelect(true);
        GiveHeadStart();
        if (IsBossWaveStage)
            StartRoutine(ExplainObelisks());
    }

    /// <summary>Waits in battle time, which stops during the first choices: they would hide the words.</summary>
    private IEnumerator<Wait> ExplainObelisks()
    {
        while (!IsBattleStart)
            yield return Wait.Frame;
        yield return Wait.Seconds(1);
        if (ObeliskList.Count > 0)
            Player!.PlayerTalking(PlayerTalkingType.Obelisk);
    }

    /// <summary>Short stages start the hero off with a few skills.</summary>
    private void GiveHeadStart()
    {
        if (WaveType == BattleWaveType.EliteWave)
        {
            Player!.PlayerState.Level++;
            Choices.Add(new SkillCardChoice(SelectType.Free));
        }
        if (WaveType != BattleWaveType.BossWave)
            return;
        Player!.PlayerState.Level += BonusLevels;
        if (Player.PlayerState.Level > LevelForSecondAugment)
            Choices.Add(new AugmentChoice(isFirstPick: false));
        Choices.Add(SkillCardChoice.HeadStart());
    }

    private void SetMission()
    {
        AddGoal(BattleMissionType.MainBattle, BattleWaves.Length);
        if (!IsChallengeMode)
            return;
        AddGoal(BattleMissionType.MainBattle_Chall_0, 0);
        AddGoal(BattleMissionType.MainBattle_Chall_1, 0);
        AddGoal(BattleMissionType.MainBattle_Chall_2, 0);

        void AddGoal(BattleMissionType type, int goal) => AddBattleMission(type, BattleMissionRewardType.None, goal, 0, true);
    }

    private void CreateObelisk()
    {
        ObeliskList.Clear();
        var strengths = ObeliskStrengths.ToArray();
        World.Random.Shuffle(strengths);
        var level = GetConvertBattleLevel();
        var hp = StageManager.Definitions.Strengths.Scale(StatCalculator.CalcMonsterStat(MonsterKey.Monster_Obelisk, CharacterType.Object,
            BattleContents.MainStage, BattleContents.MainStage, level, Math.Max(MinObeliskWaves, WaveCount)), level)[StatType.Hp] * ObeliskHpFactor;
        for (var index = 0; index < strengths.Length; index++)
        {
            var position = Flat.Direction(index * 90 + 45) * ObeliskDistance;
            if (Spawn(nameof(MonsterKey.Monster_Obelisk), CharacterType.Obelisk, 0, position, 1, false) is not MonsterObelisk obelisk)
                continue;
            obelisk.SetObelisk(index, hp * strengths[index]);
            ObeliskList.Add(obelisk);
        }
        MagneticField.Instance?.PlayForward(ObeliskRingScale);
    }

    private void ClearObelisk()
    {
        foreach (var obelisk in ObeliskList.ToArray())
            obelisk.Dead(null, null, false);
        ObeliskList.Clear();
    }

    private void ZoomToSpawnDistance() => CameraManager.Instance?.SetCameraZoom(CameraManager.ConvertRangeToFov(SpawnDistance), false);

    /// <summary>The very first battle: the hero runs in, finds himself locked in, and meets the enemy.</summary>
    private IEnumerator<Wait> StartFirstBattleAnimation()
    {
        var hero = Player!;
        CameraManager.Instance?.SetTarget(null);
        CameraManager.Instance?.SetCameraZoom(CameraManager.ConvertRangeToFov(7), true);
        hero.Object.Position = new Vector3(0, 0, -20);
        yield return Wait.Through(RunUp(hero, Vector3.Zero));
        CreateObelisk();
        Panel?.ShowSurprise(hero);
        yield return Wait.Seconds(1);
        if (Scene is { } scene)
            yield return Wait.Through(scene.ShowDialogue(
                new DialogueLine(nameof(MonsterKey.Monster_Footman), "main_tutorial_dialogue_0", Motion.Walk),
                new DialogueLine("Player", "main_tutorial_dialogue_1")));
        CameraManager.Instance?.SetTarget(hero);
        ZoomToSpawnDistance();
        IsInit = true;
        BattleStart(0);
        SetMission();
        yield return Wait.Through(ExplainObelisks());
    }

    /// <summary>Now and then a chest floats by that offers a bonus for an ad.</summary>
    private IEnumerator<Wait> SpawnAdChest()
    {
        if (!IsChallengeMode && BattleLevel < FirstChapterWithAdChests)
            yield break;
        while (true)
        {
            while (IsBattleStop())
                yield return Wait.Frame;
            yield return Wait.Seconds(World.Random.Range(120f, 140));
            Panel?.ShowAdChest();
        }
    }
}
