namespace Quorvane.Tests.Economy;

public class MonsterStatTests
{
    [Fact]
    public void Every_monster_has_a_row_and_texts()
    {
        using var game = new EconomySession();
        var monsters = new MonsterManager();

        var keys = Enum.GetValues<MonsterKey>().Where(key => key != MonsterKey.None).ToList();

        Assert.Equal(keys, monsters.MonsterDataTables.Select(row => row.Key));
        Assert.All(monsters.MonsterDataTables, row => Assert.True(row is { Hp: > 0, AttackPause: > 0 }, row.Key.ToString()));
        Assert.Equal([MonsterKey.Monster_Obelisk], monsters.MonsterDataTables.Where(static row => row.KillPoint < 1).Select(static row => row.Key));
        Assert.All(keys, key => Assert.DoesNotContain("###", key.GetMonsterName() + key.GetMonsterDescription()));
    }

    [Theory]
    [InlineData(4, 12f, 10.99f)]
    [InlineData(5, 14f, 12.70f)]
    [InlineData(9, 91.125f, 72.93f)]
    [InlineData(14, 525.1f, 364.25f)]
    public void Chapters_grow_along_one_smooth_curve(int level, float hp, float attack)
    {
        Assert.Equal(hp, StatCalculator.GetChapterStat(level, isAttackMult: false), hp * 1e-3f);
        Assert.Equal(attack, StatCalculator.GetChapterStat(level, isAttackMult: true), attack * 1e-3f);
    }

    /// <summary>For a monster whose health is 1.</summary>
    [Theory]
    [InlineData(0, 0, 13, 0.52)]
    [InlineData(0, 10, 117, 0.52)]
    [InlineData(3, 19, 328, 3.35)]
    [InlineData(10, 0, 1_484, 64)]
    [InlineData(20, 19, 1_240_000, 1_401)]
    public void Main_stages_grow_with_chapter_and_wave(int chapter, int wave, double hp, double attack)
    {
        using var game = new EconomySession();
        Main.Instance.Register(new MonsterManager());

        var stats = GetFootmanStats(CharacterType.Monster_Normal, BattleContents.MainStage, chapter, wave);

        hp *= Main.Instance.Get<MonsterManager>().GetMonsterStatTable(MonsterKey.Monster_Footman)!.Hp;
        Assert.Equal(hp, stats[StatType.Hp].ToDouble(), hp * 0.02);
        Assert.Equal(attack, stats[StatType.Attack].ToDouble(), attack * 0.02);
        double Health(CharacterType rank) =>
            Math.Round((GetFootmanStats(rank, BattleContents.MainStage, chapter, wave)[StatType.Hp] / stats[StatType.Hp]).ToDouble(), 2);
        Assert.Equal((10, 20, chapter < 10 ? 40 : chapter + 31),
            (Health(CharacterType.Monster_Elite), Health(CharacterType.Monster_SuperElite), Health(CharacterType.Monster_Boss)));
    }

    [Fact]
    public void Other_contents_are_as_hard_as_a_chapter()
    {
        using var game = new EconomySession();
        Main.Instance.Register(new MonsterManager());

        Assert.Equal((1, 14, 19, 21, 15), (
            ContentLevels.GetConvertContentsLevel(BattleContents.Catacomb, 0),
            ContentLevels.GetConvertContentsLevel(BattleContents.Catacomb, 10),
            ContentLevels.GetConvertContentsLevel(BattleContents.Rune, 1),
            ContentLevels.GetConvertContentsLevel(BattleContents.Relic, 1),
            ContentLevels.GetConvertContentsLevel(BattleContents.CoOp, 7)));
        Assert.True(Attack(BattleContents.Catacomb, 10) > Attack(BattleContents.MainStage, 15));

        static BigNumber Attack(BattleContents contents, int level) => GetFootmanStats(CharacterType.Monster_Normal, contents, level, 0)[StatType.Attack];
    }

    private static Dictionary<StatType, BigNumber> GetFootmanStats(CharacterType type, BattleContents contents, int level, int wave) =>
        StatCalculator.CalcMonsterStat(MonsterKey.Monster_Footman, type, contents, contents, level, wave);
}
