using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>Progress of the content that makes a character stronger. Each manager creates its own record if missing.</summary>
public sealed class PlayData
{
    /// <summary>A null overrides the default: such a save was never migrated.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Include)]
    public VersionData? Version { get; set; }

    public CheckPointData CheckPoint { get; set; } = new();
    public InfoData? Info { get; set; }
    public MineSaveData? Mine { get; set; }
    public UpgradeSaveData? Upgrade { get; set; }
    public StageSaveData? Stage { get; set; }
    public DailyQuestSaveData? DailyQuest { get; set; }
    public RepeatQuestSaveData? RepeatQuest { get; set; }
    public CharacterSaveData? Characters { get; set; }
    public StatueSaveData? Statue { get; set; }
    public AbilitySaveData? Ability { get; set; }
    public MasterySaveData? Mastery { get; set; }
    public ArtifactData? Artifact { get; set; }
    public ArtifactBoxSave? ArtifactBox { get; set; }
    public PortraitSaveData? Portrait { get; set; }
    public RuneSaveData? Rune { get; set; }
    public RuneExcavationSaveData? RuneExcavation { get; set; }
    public RelicSaveData? Relic { get; set; }
}

/// <summary>Who wrote the document last, and how far it is migrated.</summary>
public sealed class VersionData
{
    public string? uid { get; set; }
    public string? AppVersion { get; set; }
    public long LastBackupTime { get; set; }
    public int TestGroup { get; set; }
    public int MigrationVersion { get; set; }
    public int AfterMigrationVersion { get; set; }

    /// <summary>A save without AfterMigrationVersion needs all those migrations.</summary>
    [OnDeserializing]
    private void ResetAfterMigrationVersion(StreamingContext context) => AfterMigrationVersion = 0;
}

/// <summary>Counters of the account.</summary>
public sealed class InfoData
{
    public long CreateTime { get; set; }

    /// <summary>Days on which the player logged in.</summary>
    public int LoginCount { get; set; }

    /// <summary>In minutes.</summary>
    public long PlayTime { get; set; }

    public long latestPushTime { get; set; }
    public int getPushCount { get; set; }
}
