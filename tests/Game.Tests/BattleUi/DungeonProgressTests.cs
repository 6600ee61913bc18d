namespace Quorvane.Tests.BattleUi;

/// <summary>The bar that shows how much of a dungeon's goal is done.</summary>
public sealed class DungeonProgressTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly HeadlessGame _game = new(Session.Current);

    public void Dispose() => _stage.Dispose();

    /// <summary>Miners fill half of the mine's bar, their king the rest.</summary>
    [Fact]
    public void The_mines_bar_and_its_result_agree()
    {
        var battle = Start(BattleContents.Mine);
        KillMiners(battle, 77);
        _stage.Step(0.1f);
        Assert.Equal(("38%", "38% done"), (Bar, battle.GetDefeatReasons(new BattleResult(BattleContents.Mine, false, false, 1, 0, [])).Last()));
    }

    [Theory]
    [InlineData(BattleContents.Mine)]
    [InlineData(BattleContents.Catacomb)]
    public void It_is_full_when_the_king_has_fallen(BattleContents contents)
    {
        var battle = Start(contents);
        KillMiners(battle, 100);
        _stage.Step(0.1f);
        battle.Enemies.Find(static enemy => enemy.Type == CharacterType.Monster_Boss)!.Dead(_game.Hero, null, true);
        // His own bar stays for a moment.
        _stage.Step(3);
        Assert.Equal("100%", Bar);
    }

    private string Bar => _stage.Tree.Read("txtWaveProgress");

    private BattleManager Start(BattleContents contents)
    {
        var battle = _game.Start<BattleManager>(contents, 0);
        _stage.Screens.GoPanel(PanelType.Panel_Battle, new PanelBattle(battle, new BattleView(), Main.Instance.Get<SettingManager>()));
        _game.Run(5, () => battle.IsBattleStart);
        return battle;
    }

    private static void KillMiners(BattleManager battle, int count) =>
        battle.AddMonsterKillCount(default, CharacterType.Monster_Normal, 0, count, count, null);
}
