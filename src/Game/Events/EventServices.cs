namespace Quorvane.Events;

/// <param name="Network">Null if nobody is signed in; boards and their rewards then wait.</param>
public sealed record EventServices(ItemManager Items, QuestManager Quests, SaveManager Saves, TimerManager Timers, MailManager Mails,
    IContentLockManager Locks, StageManager Stages, NetworkManager? Network);
