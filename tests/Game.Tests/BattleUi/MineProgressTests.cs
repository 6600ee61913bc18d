namespace Quorvane.Tests.BattleUi;

/// <summary>Miners fill half of the mine's bar, their king the rest.</summary>
public sealed class MineProgressTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly HeadlessGame _game = new(Session.Current);
    private readonly MineDungeon _battle;

    public MineProgressTests()
    {
        _battle = _game.Start<MineDungeon>(BattleContents.Mine, 0);
        _stage.Screens.GoPanel(PanelType.Panel_Battle, new PanelBattle(_battle, new BattleView(), Main.Instance.Get<SettingManager>()));
        _game.Run(5, () => _battle.IsBattleStart);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Its_bar_and_its_result_agree()
    {
        KillMiners(77);
        _stage.Step(0.1f);
        Assert.Equal(("38%", "38% done"), (Bar, _battle.GetDefeatReasons(new BattleResult(BattleContents.Mine, false, false, 1, 0, [])).Last()));
    }

    [Fact]
    public void It_is_full_when_the_king_has_fallen()
    {
        KillMiners(100);
        _stage.Step(0.1f);
        _battle.Enemies.Find(static enemy => enemy.Type == CharacterType.Monster_Boss)!.Dead(_game.Hero, null, true);
        // His own bar stays for a moment.
        _stage.Step(3);
        Assert.Equal("100%", Bar);
    }

    private string Bar => _stage.Tree.Read("txtWaveProgress");

    private void KillMiners(int count) => _battle.AddMonsterKillCount(default, CharacterType.Monster_Normal, 0, count, count, null);
}
