namespace Quorvane.Registry;

public sealed class HonorSaveData
{
    public long LastSyncTime { get; set; }

    /// <summary>Honors whose reward is claimed.</summary>
    public List<string> ReceivedSlotKeys { get; set; } = [];
}

/// <summary>Gifts between friends: the day of the latest one, by friend.</summary>
public sealed class FriendSaveData
{
    public Dictionary<string, long> ReceivedGiftDays { get; set; } = [];
    public Dictionary<string, long> SentGiftDays { get; set; } = [];

    /// <summary>The day to which <see cref="ReceivedCount"/> belongs.</summary>
    public long ReceivedCountDay { get; set; }

    public int ReceivedCount { get; set; }
    public long ResetTime { get; set; }
}

public sealed class SettingSaveData
{
    public SettingPopupSaveData? settings { get; set; }
    public SettingAutoStone? autoStone { get; set; }
    public ReViewSaveData? review { get; set; }
}

public sealed class SettingPopupSaveData
{
    /// <summary>How often the nickname was changed.</summary>
    public int NickChange { get; set; }

    /// <summary>The name the player gave the hero, in case only the save survives.</summary>
    public string? Name { get; set; }

    /// <summary>A requested name that isn't paid for yet.</summary>
    public string? WantedName { get; set; }

    /// <summary>Whether the reward for linking the account is claimed.</summary>
    public bool GetLinkReward { get; set; }

    public bool LowQuality { get; set; }
    public bool HideText { get; set; }
}

/// <summary>Auto-crafting's stone filter.</summary>
public sealed class SettingAutoStone
{
    public Tier tier { get; set; }
    public int optionCount { get; set; }
    public int option1 { get; set; }
    public int option2 { get; set; }
    public bool sellLowPower { get; set; }
    public bool isAutoCreate { get; set; }
    public int batchCount { get; set; }
}

public sealed class ReViewSaveData
{
    /// <summary>Whether the player was asked for a review.</summary>
    public bool IsShow { get; set; }
}

public sealed class EnergySaveData
{
    public long ResetTime { get; set; }

    /// <summary>When the current recovery started; -1 if none.</summary>
    public long RecoveryTime { get; set; }

    /// <summary>Ad purchases left today.</summary>
    public int RemainAD { get; set; }

    public int RemainGem { get; set; }
}

public sealed class MailSaveData
{
    /// <summary>The time of the newest global mail received.</summary>
    public long Time { get; set; }

    /// <summary>Ids of the mails claimed last, oldest first.</summary>
    public List<string> Keys { get; set; } = [];
}
