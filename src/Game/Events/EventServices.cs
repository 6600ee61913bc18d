namespace Quorvane.Events;

/// <summary>What the parts of events work with.</summary>
/// <param name="Network">None where nobody is signed in; boards and their rewards wait then.</param>
public sealed record EventServices(ItemManager Items, QuestManager Quests, SaveManager Saves, TimerManager Timers, MailManager Mails,
    IContentLockManager Locks, StageManager Stages, NetworkManager? Network);
