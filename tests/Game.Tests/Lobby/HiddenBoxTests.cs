using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class HiddenBoxTests : IDisposable
{
    private readonly EconomySession _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_chest_comes_back_seven_hours_after_it_was_opened()
    {
        var stages = Injector.Create<StageManager>();
        var boxes = new HiddenBoxManager(Main.Instance.Get<QuestManager>(), stages);
        Main.Instance.Register(stages);
        Main.Instance.Register(boxes);
        _game.Begin();
        Assert.All(Enumerable.Range(0, 3), key => Assert.True(boxes.FindHiddenBox(key)!.IsInit));
        Assert.All(Enumerable.Range(0, 3), key => Assert.All(boxes.GetRewardData(key), reward => Assert.True(reward.Amount > 0)));

        boxes.FindHiddenBox(1)!.LastGetTime = 0;
        boxes.GetHiddenBox(1);
        Assert.Contains(_game.Quests.Counted, static quest => quest.Type is QuestType.OpenHiddenChest);
        Assert.Equal(HiddenBoxManager.CreateBoxTime, boxes.GetRemainTime(1));
        boxes.CheckAndCreateBox();
        Assert.Equal((false, 1), (boxes.FindHiddenBox(1)!.IsInit, boxes.FindHiddenBox(1)!.Total));

        boxes.FindHiddenBox(1)!.LastGetTime -= HiddenBoxManager.CreateBoxTime + 1;
        boxes.CheckAndCreateBox();
        Assert.True(boxes.FindHiddenBox(1)!.IsInit);
    }
}

public sealed class HiddenChestFound : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupHiddenChest>(static popup => popup.SetData(0));
}
