namespace Quorvane.Registry;

/// <summary>
/// A service with daily, weekly or monthly resets. Every cycle is called whenever
/// the server's times arrive, so compare the given time with that of the last reset.
/// </summary>
public interface IResetHandler : IManager
{
    void Reset(ResetCycle resetCycle, long resetTime)
    {
        switch (resetCycle)
        {
            case ResetCycle.Daily when this is IDailyResetHandler daily:
                daily.DailyReset(resetTime);
                break;
            case ResetCycle.Weekly when this is IWeeklyResetHandler weekly:
                weekly.WeeklyReset(resetTime);
                break;
            case ResetCycle.Monthly when this is IMonthlyResetHandler monthly:
                monthly.MonthlyReset(resetTime);
                break;
            case ResetCycle.WeekCount when this is IWeeklyCountResetHandler weekCount:
                weekCount.WeeklyCountReset(unchecked((int)resetTime));
                break;
        }
    }
}

public interface IDailyResetHandler : IResetHandler
{
    void DailyReset(long resetTime);
}

public interface IWeeklyResetHandler : IResetHandler
{
    void WeeklyReset(long resetTime);
}

public interface IMonthlyResetHandler : IResetHandler
{
    void MonthlyReset(long resetTime);
}

/// <summary>Settles a season when the server's week number changes.</summary>
public interface IWeeklyCountResetHandler : IResetHandler
{
    void WeeklyCountReset(int count);
}
