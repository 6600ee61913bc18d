namespace Quorvane.Tests.Quests;

/// <summary>Makes progress on the gallery player's quests.</summary>
internal static class SampleQuests
{
    public static void PlayADay()
    {
        var quests = Main.Instance.Get<QuestManager>();
        quests.UpdateProgress(QuestType.Login, 1);
        quests.UpdateProgress(QuestType.UseEnergy, 46);
        quests.UpdateProgress(QuestType.UseFastBattle, 1);
        quests.UpdateProgress(QuestType.PlayMainGame, 3);
        var daily = Main.Instance.Get<DailyQuestManager>();
        daily.GetDailyQuest(daily.QuestDataTable.First(static quest => quest.Type == QuestType.Login));
    }

    /// <summary>Logs in each day up to the given one; the game began on day 1.</summary>
    public static void PlayUntilDay(int day)
    {
        var (checkIn, quests) = (Main.Instance.Get<CheckIn7EventManager>(), Main.Instance.Get<Quest7DaysEventManager>());
        while (checkIn.GetLoginDays() < day)
        {
            var morning = TimeUtils.GetCurrentTime() + checkIn.GetLoginDays() * TimeUtils.OneDayMillisecond;
            checkIn.DailyReset(morning);
            quests.DailyReset(morning);
        }
    }
}
