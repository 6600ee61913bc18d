namespace Quorvane.Tests.Registry;

public class ResetManagerTests
{
    private const long Day = 1_700_000_000_000;

    [Fact]
    public void A_login_counts_once_a_day()
    {
        using var game = new RegistrySession();
        game.Saves.InitSaveData();
        Main.Instance.Get<ResetManager>().SetSubscribeTimeChange();

        TimeUtils.PublishTimeData(new TimeChangeData(Day, Day, Day, Day, 7));
        TimeUtils.PublishTimeData(new TimeChangeData(Day, Day + TimeUtils.OneHourMillisecond, Day, Day, 7));
        Assert.Equal(1, game.Saves.GetLoginCount());

        TimeUtils.PublishTimeData(new TimeChangeData(Day + 1, Day, Day, Day, 8));
        Assert.Equal(2, game.Saves.GetLoginCount());
        Assert.Equal(TimeUtils.TimeChange.CurrentValue, game.Save.PlayDataExt!.Time);
    }

    [Fact]
    public void Each_cycle_begins_with_its_own_time()
    {
        using var game = new RegistrySession();
        var service = new CallRecorder();
        Main.Instance.Register(service);
        game.Saves.InitSaveData();
        service.Calls.Clear();

        Main.Instance.Get<ResetManager>().SetTimeChange(new TimeChangeData(Day: 3, Hour: 4, Week: 2, Month: 1, WeekCount: 7));

        Assert.Equal(["Monthly 1", "Weekly 2", "Daily 3", "WeekCount 7"], service.Calls);
    }

    [Fact]
    public void Nothing_resets_before_the_save_is_there()
    {
        using var game = new RegistrySession();
        var service = new CallRecorder();
        Main.Instance.Register(service);

        Main.Instance.Get<ResetManager>().SetTimeChange(new TimeChangeData(Day, Day, Day, Day, 7));

        Assert.Empty(service.Calls);
    }
}
