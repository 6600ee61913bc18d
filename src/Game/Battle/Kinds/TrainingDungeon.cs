namespace Quorvane.Battle;

/// <summary>The hero strikes a scarecrow that stands up stronger each time. How far it gets is the score.</summary>
public sealed class TrainingDungeon(BattleServices services) : FailProgressBattleManager(services)
{
    private const float BossDistance = 5;

    /// <summary>The hero can't walk there, so he steps up to where the scarecrow is also reached by what surrounds him.</summary>
    private const float FightingDistance = 4;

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

    /// <summary>Whoever clears the field beats the scarecrow once more.</summary>
    protected override void BattleClear()
    {
    }

    private IEnumerator<Wait> GetReady(Player hero)
    {
        yield return Wait.Seconds(1.1f);
        yield return Wait.Through(RunUp(hero, hero.Position + new Vector3(0, 0, BossDistance - FightingDistance)));
        yield return Wait.Through(CountDown());
        Notices.Current?.Toast(Lang.K.main_dungeon_recordhighscore);
        // It opens as soon as the battle runs, which from then on never stops: a scarecrow may fall at the first blow.
        Choices.Add(new SkillCardChoice(SelectType.Free) { IgnoresLevel = true });
        BattleStart(1);
    }
}
