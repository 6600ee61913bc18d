namespace Quorvane.Tests.Backend;

public sealed class EventTrackerTests : IDisposable, ITelemetry
{
    private readonly Session _session = new(new World());
    private readonly List<string> _events = [];

    public EventTrackerTests() => Telemetry.Current = this;

    [Fact]
    public void A_clear_in_the_first_week_is_reported_by_day_too()
    {
        EventTracker.StageClear(BattleContents.MainStage, 4, "12K", loginCount: 3);
        EventTracker.StageClear(BattleContents.MainStage, 4, "12K", loginCount: 8);
        EventTracker.StageFail(BattleContents.MainStage, 4, 12, loginCount: 8, "dead");
        EventTracker.UpgradeTier(UpgradeTierType.Gold, 3);

        Assert.Equal(
        [
            "mainstage_clear value=5 power=12K !", "mainstage_clear_day3 value=5 power=12K !", "mainstage_clear value=5 power=12K !",
            "mainstage_fail value=5-12 uid=", "upgrade_minor_tier value=Gold-3 uid=",
        ], _events);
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

    void ITelemetry.Event(string name, IReadOnlyList<KeyValuePair<string, string>> parameters, bool isMilestone) =>
        _events.Add($"{name} {string.Join(' ', parameters.Take(2).Select(entry => $"{entry.Key}={entry.Value}"))}{(isMilestone ? " !" : "")}");

    public void Dispose() => _session.Dispose();
}
