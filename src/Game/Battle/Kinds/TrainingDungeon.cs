namespace Quorvane.Battle;

/// <summary>The hero fights a scarecrow that gets up stronger each time. Its last level is the score.</summary>
public sealed class TrainingDungeon(BattleServices services) : FailProgressBattleManager(services)
{
    private const float BossDistance = 5;

    /// <summary>
    /// From the scarecrow to the hero, who can't walk here. All skills around him reach it, from a small ring of fire to shades on a wide orbit,
    /// and he doesn't stand in front of its face.
    /// </summary>
    private static readonly Vector3 HeroOffset = new(-2, 0, -2);

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        base.InitBattleData(battleContents, hero, difficult);
        SetBottomLocated(true);
        Spawn(nameof(MonsterKey.Monster_Scarecrow), CharacterType.Monster_Boss, 0, hero.Position + new Vector3(0, 0, BossDistance), 2, false);
        StartRoutine(GetReady(hero));
    }

    /// <summary>The scarecrow grows as the bosses of the main stage do, chapter by chapter.</summary>
    public override IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) => type == CharacterType.Player
        ? base.GetBaseStats(type, key)
        : StatCalculator.CalcMonsterStat((MonsterKey)key, type, BattleContents.MainStage, BattleContents, BattleLevel, 0);

    /// <summary>Does nothing: killing the scarecrow at the end would raise the score.</summary>
    protected override void BattleClear()
    {
    }

    private IEnumerator<Wait> GetReady(Player hero)
    {
        yield return Wait.Seconds(1.1f);
        yield return Wait.Through(RunUp(hero, hero.Position + new Vector3(0, 0, BossDistance) + HeroOffset));
        yield return Wait.Through(CountDown());
        Notices.Current?.Toast(Lang.K.main_dungeon_recordhighscore);
        // Choices only open while the battle runs. Don't start it early just for this one: the scarecrow may fall at the first blow.
        Choices.Add(new SkillCardChoice(SelectType.Free) { IgnoresLevel = true });
        BattleStart(1);
    }
}
