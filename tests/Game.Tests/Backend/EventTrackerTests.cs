namespace Quorvane.Tests.Backend;

public sealed class EventTrackerTests : IDisposable
{
    private readonly Session _session = new(new World());

    [Fact]
    public void A_clear_in_the_first_week_is_reported_by_day_too()
    {
        var events = new List<string>();
        Log.SendTo(events.Add);
        EventTracker.StageClear(BattleContents.MainStage, 4, "12K", loginCount: 3);
        EventTracker.StageClear(BattleContents.MainStage, 4, "12K", loginCount: 8);
        EventTracker.StageFail(BattleContents.MainStage, 4, 12, loginCount: 8, "dead");
        EventTracker.UpgradeTier(UpgradeTierType.Gold, 3);
        Log.SendTo(null);

        Assert.Equal(
        [
            "[Event] mainstage_clear level=5 power=12K", "[Event] mainstage_clear_day3 level=5 power=12K", "[Event] mainstage_clear level=5 power=12K",
            "[Event] mainstage_fail level=5-12", "[Event] upgrade_minor_tier tier=Gold-3",
        ], events);
    }

    [Fact]
    public void A_workshop_run_leaves_one_entry_in_the_log()
    {
        using (EventTracker.BeginWorkshopActionLogBatch())
        {
            Assert.Throws<InvalidOperationException>(EventTracker.BeginWorkshopActionLogBatch);
            for (var i = 0; i < 3; i++)
                EventTracker.ActionLog(new ItemActionLog { Source = ItemTrace.WorkshopCraft, Text = $"stone {i}" });
            EventTracker.ActionLog(new ItemActionLog { Source = ItemTrace.Buy });
            Assert.Equal(1, LocalDataManager.ActionLogCount);
        }

        Assert.Equal(2, LocalDataManager.ActionLogCount);
        Assert.Contains("stone 2", LocalDataManager.GetActionLog());
    }

    public void Dispose() => _session.Dispose();
}
