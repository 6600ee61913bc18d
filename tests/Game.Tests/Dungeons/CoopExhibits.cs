using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

public sealed class CoopInfo : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.CoOp, 23, 0);
        screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.CoOp));
    }
}

public sealed class CoopFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.CoOp, 50, level: 0);
}

/// <summary>Late in the battle, more monsters spawn than die.</summary>
public sealed class CoopCrowd : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        DungeonFight.Open(BattleContents.CoOp, 1, level: 0);
        var battle = (CoopBattleManager)BattleManager.Instance!;
        battle.BattleWaveLevel = 60;
        battle.Player!.Invincibilities++;
        while (battle.CapRemainTime > 6)
            Session.Current.World.Step(1f / 50);
    }
}
