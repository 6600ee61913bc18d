namespace Quorvane.Registry;

/// <summary>Progress of all other content. Each manager creates its own record if missing.</summary>
public sealed class PlayDataExt
{
    /// <summary>Content whose unlock was announced.</summary>
    public List<ViewLocale> UnlockGuide { get; set; } = [];

    public CheckPointData? CheckPoint { get; set; }

    /// <summary>The reset times last received from the server.</summary>
    public TimeChangeData Time { get; set; }

    public MailSaveData? Mail { get; set; }
    public EnergySaveData? Energy { get; set; }
    public TutorialSaveData? Tutorial { get; set; }
    public HiddenBoxSaveData? HiddenBox { get; set; }
    public ChallengeSaveData? ChallengeMode { get; set; }
    public SettingSaveData? Setting { get; set; }
    public Quest7DaysSaveData? Quest7Days { get; set; }
    public CheckInSaveData? CheckIn { get; set; }
    public RushEventSaveData? RushEvent { get; set; }
    public FirstPurchaseSaveData? FirstPurchase { get; set; }
    public CodexSaveData? Codex { get; set; }
    public HonorSaveData? Honor { get; set; }
    public PvpSaveData? Pvp { get; set; }
    public MainEventSaveData? MainEvent { get; set; }
    public FriendSaveData? Friend { get; set; }
    public RuneDungeonSaveData? RuneDungeon { get; set; }
}
