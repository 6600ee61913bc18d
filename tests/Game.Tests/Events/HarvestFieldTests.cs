using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class HarvestFieldTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly Harvest2048Content _harvest = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!.GetContent<Harvest2048Content>()!;

    public HarvestFieldTests()
    {
        SampleEvents.Run();
        _stage.EnterLobby();
        _stage.Screens.Pop(PopupType.Popup_Event);
        _stage.Step(0.5f);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_swipe_pushes_the_field_once_wherever_it_begins()
    {
        for (var tile = 0; tile < 4; tile++)
            Assert.True(_stage.Tree.Press("btnSpawn"));
        Assert.Equal(16, _harvest.Charges);
        // The hint to push covers this button.
        Assert.Null(_stage.Tree.ClickPointOf(_stage.Tree.Find<Button>("btnInfo")));

        // The drag starts on land that can be bought, which must not count as a click.
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCrop, 100);
        var land = _stage.Tree.Root.Find("btnUnlock1")!.RectOnCanvas();
        var start = new Vector2(land.MidX, land.MidY);
        _stage.Tree.Pointer.Press(start);
        _stage.Tree.Pointer.Move(start + new Vector2(10, 40));
        _stage.Tree.Pointer.Move(start + new Vector2(300, 40));
        _stage.Tree.Pointer.Release(start + new Vector2(300, 40));
        _stage.Step(0.3f);
        Assert.All(Tiles(), cell => Assert.True(cell / 6 == 3 || _harvest.Board.Cells[cell + 6] != 0));
        Assert.Equal(100, _stage.Items.Get(EventCurrencyType.ChuseokHarvestCrop));

        _stage.Tree.HandleKey(new KeyPress(Key.Right, IsDown: true));
        _stage.Step(0.3f);
        Assert.Contains(Tiles(), static cell => cell == 21);
    }

    [Fact]
    public void A_festival_without_a_field_opens_with_its_other_parts()
    {
        var festival = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!;
        var fieldless = new EventInstance(festival.Type, festival.GetContent<EventPassContent>()!, festival.GetContent<EventCurrencyShop>()!);
        fieldless.SetStatus(festival.Period);
        _stage.ClosePopup();
        _stage.Screens.Pop(new PopupEvent(fieldless, _stage.Items, Main.Instance.Get<INavigationManager>()));
        _stage.Step(0.5f);
        Assert.Equal((false, true, true), (_stage.Tree.Shows("tabGame"), _stage.Tree.Shows("tabPass"), _stage.Tree.Shows("tabShop")));
    }

    [Fact]
    public void A_player_out_of_charges_gets_more_for_ads_and_then_for_gems()
    {
        _stage.Items.Use(EventCurrencyType.ChuseokHarvestCharge, 20, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        foreach (var charges in new[] { 10, 10 })
        {
            _stage.Step(0.6f);
            Assert.StartsWith("0/20", _stage.Tree.Read("txtCharges"));
            Assert.True(_stage.Tree.Press("btnAdCharge"));
            Assert.Equal(charges, _harvest.Charges);
            _stage.Items.Use(EventCurrencyType.ChuseokHarvestCharge, charges, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        }
        _stage.Step(0.6f);
        Assert.True(_stage.Tree.Press("btnGemCharge"));
        Assert.True(_stage.Tree.Press("btnOk"));
        Assert.Equal(20, _harvest.Charges);
    }

    [Fact]
    public void Sowing_a_full_field_explains_the_problem_and_offers_no_charges()
    {
        while (_harvest.Board.HasRoom)
            _harvest.SpawnTile();
        _stage.Step(0.1f);
        _stage.Tree.Press("btnSpawn");
        _stage.Step(0.1f);
        Assert.Contains(_stage.Tree.Root.All().OfType<Label>(), static label => label.IsShown && label.Text == Lang.K.minigame_harvest_2048_noempty);
        _stage.Items.Use(EventCurrencyType.ChuseokHarvestCharge, _harvest.Charges, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("btnSpawn"));
    }

    [Fact]
    public void Sliding_crops_can_only_be_harvested_once_they_stop()
    {
        while (_harvest.Board.HasRoom)
            Assert.True(_stage.Tree.Press("btnSpawn"));
        _stage.Tree.HandleKey(new KeyPress(Key.Left, IsDown: true));
        _stage.Step(0.05f);
        _stage.Tree.Press("btnHarvest");
        _stage.Step(0.3f);
        Assert.NotEqual(0, _harvest.Board.Sum);
        Assert.True(_stage.Tree.Press("btnHarvest"));
        Assert.Equal(0, _harvest.Board.Sum);
    }

    [Fact]
    public void The_daily_gift_returns_as_soon_as_the_next_day_begins()
    {
        _stage.Tree.Press("tabPackage");
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("btnFree"));
        _stage.ClosePopup();
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.Shows("btnFree"));
        Main.Instance.Get<EventManager>().DailyReset(TimeUtils.GetCurrentTime());
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("btnFree"));
    }

    [Fact]
    public void A_new_day_lists_the_quests_anew()
    {
        _stage.Tree.Press("tabQuest");
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("grid/btnGet"));
        _stage.ClosePopup();
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.Shows("grid/btnGet"));
        Main.Instance.Get<EventManager>().DailyReset(TimeUtils.GetCurrentTime());
        _stage.Step(0.1f);
        Assert.True(TopOf("grid/btnGet") < TopOf("grid/btnGoto"));

        float TopOf(string button) => _stage.Tree.Find<Button>(button).RectOnCanvas().Top;
    }

    private IEnumerable<int> Tiles() => Enumerable.Range(0, _harvest.Board.Cells.Count).Where(cell => _harvest.Board.Cells[cell] != 0);
}
