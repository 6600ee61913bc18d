using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>How far the player has come in the main stages and dungeons.</summary>
public sealed class StageSaveData
{
    [JsonProperty("stagedamage")] public BigNumber TotalDamage { get; set; }
    public Dictionary<BattleContents, DungeonSaveData>? DungeonData { get; set; }

    /// <summary>Monsters met so far.</summary>
    public List<string> FindMonsterList { get; set; } = [];

    /// <summary>Met monsters not yet introduced to the player, because the battle ended first.</summary>
    public List<string> UnknownMonsters { get; set; } = [];

    public bool ClearAllChapter { get; set; }
    public long DailyReset { get; set; }

    /// <summary>Chapter reached, zero-based.</summary>
    [JsonProperty("stage_chapter")] public int Chapter { get; set; }

    [JsonProperty("stage_wave")] public int Wave { get; set; }

    /// <summary>Chapter rewards claimed, which is the key of the next one.</summary>
    [JsonProperty("stage_rewards")] public int LatestChapterReward { get; set; }

    [JsonProperty("stage_failcount")] public int FailCount { get; set; }

    /// <summary>The speed last chosen: 1 for fast, -1 for normal, 0 before the player had the choice.</summary>
    [JsonProperty("gamespeed")] public int GameSpeed { get; set; }

    /// <summary>Battle lessons the player has already had.</summary>
    public List<string> BattleLessons { get; set; } = [];

    /// <summary>Waves won in the current battle.</summary>
    [JsonProperty("playingwave")] public int PlayingWave { get; set; }

    /// <summary>Older saves only know of the main stage.</summary>
    [JsonProperty("playingcontents")] public BattleContents PlayingContents { get; set; } = BattleContents.MainStage;

    [JsonProperty("playingchapter")] public int PlayingChapter { get; set; }
    [JsonProperty("playingchallenge")] public bool IsPlayingChallenge { get; set; }

    /// <summary>Currencies found in that battle so far.</summary>
    [JsonProperty("playingfinds")] public Dictionary<CurrencyType, BigInteger>? PlayingCurrencies { get; set; }

    /// <summary>Quests to credit for skills learned in it; null if no battle has to be settled.</summary>
    [JsonProperty("playinglearnt")] public List<QuestType>? PlayingQuests { get; set; }

    /// <summary>The names of all the hero's skills in it.</summary>
    [JsonProperty("playingskills")] public IReadOnlyCollection<string>? PlayingSkills { get; set; }

    public StageFastClearSaveData? StageFastClear { get; set; }
}

/// <summary>Fast battles left today, and the idle reward.</summary>
public sealed class StageFastClearSaveData
{
    [JsonProperty("clear")] public int FastClear { get; set; }
    [JsonProperty("clear_ad")] public int FastClearAd { get; set; }
    public long LastGetIdleTime { get; set; }
}

public sealed class DungeonSaveData
{
    /// <summary>Stored, but unused.</summary>
    public bool AutoBattle { get; set; }

    public bool ClearAll { get; set; }
    public int Level { get; set; }

    /// <summary>Ad tickets left today.</summary>
    public int AdRemain { get; set; }
}

public sealed class ChallengeSaveData
{
    /// <summary>In the order of the stages.</summary>
    public List<ChallengeStageSaveData> StageData { get; set; } = [];

    public int TotalGetRewardIndex { get; set; }
}

/// <summary>The three stars of a challenge stage, each earned on its own.</summary>
public sealed class ChallengeStageSaveData
{
    private const int MaxStar = 3;

    public bool Star1Clear { get; set; }
    public bool Star2Clear { get; set; }
    public bool Star3Clear { get; set; }

    [JsonIgnore] public int Star => Enumerable.Range(0, MaxStar).Count(star => this[star]);

    public bool this[int star]
    {
        get => star switch { 0 => Star1Clear, 1 => Star2Clear, 2 => Star3Clear, _ => false };
        set
        {
            switch (star)
            {
                case 0: Star1Clear = value; break;
                case 1: Star2Clear = value; break;
                case 2: Star3Clear = value; break;
            }
        }
    }
}

/// <summary>The boxes hidden in the idle field.</summary>
public sealed class HiddenBoxSaveData
{
    public HiddenBoxData?[]? hiddenBox { get; set; }
}

public sealed class HiddenBoxData
{
    public float X { get; set; }
    public float Z { get; set; }
    public int Key { get; set; }
    public int RewardIndex { get; set; }
    public long LastGetTime { get; set; }

    /// <summary>Whether the box is there.</summary>
    public bool IsInit { get; set; }

    /// <summary>How often it was opened.</summary>
    public int Total { get; set; }
}
