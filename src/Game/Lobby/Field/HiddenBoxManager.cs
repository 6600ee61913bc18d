namespace Quorvane.Lobby;

/// <summary>Three chests around the hero in the lobby. Each returns some hours after it was opened, with new contents.</summary>
public sealed class HiddenBoxManager(QuestManager quests, StageManager stages) : ISaveHandler
{
    public const int MaxHiddenBoxCount = 3;
    public const long CreateBoxTime = 7 * TimeUtils.OneHourMillisecond;

    private const float Radius = 9;
    private const int RewardKinds = 4;
    private const int MinShards = 20;

    private HiddenBoxData?[] _boxes = new HiddenBoxData?[MaxHiddenBoxCount];

    public static Vector3 GetCirclePosition(int key)
    {
        var (sin, cos) = MathF.SinCos((90 - 360 / MaxHiddenBoxCount * key) * MathF.PI / 180);
        return new Vector3(Radius * cos, 0, Radius * sin);
    }

    public HiddenBoxData? FindHiddenBox(int key) => _boxes.ElementAtOrDefault(key);

    /// <summary>Milliseconds until it returns; 0 when due.</summary>
    public long GetRemainTime(int key) => Math.Max(0, (FindHiddenBox(key)?.LastGetTime ?? 0) + CreateBoxTime - TimeUtils.GetCurrentTime());

    /// <summary>What the chest holds now.</summary>
    public List<RewardData> GetRewardData(int key)
    {
        const float hours = 12;
        var chapter = stages.Record?.Chapter ?? 0;
        var secondReward = FindHiddenBox(key)?.RewardIndex switch
        {
            0 => new RewardData(CurrencyType.EquipGoldenKey, 1),
            1 => new RewardData(CurrencyType.UpgradeStone, stages.Definitions.GetIdleRewardUpgradeStonePerHour(chapter, hours, false)),
            2 => new RewardData(CurrencyType.EquipStone,
                stages.Definitions.GetIdleRewardEquipStonePerHour(chapter, hours, false) is > 0 and var shards ? shards : MinShards),
            _ => new RewardData(CurrencyType.Energy, 10),
        };
        return [new RewardData(CurrencyType.Gem, 100), secondReward];
    }

    /// <summary>Brings back the chests that are due.</summary>
    public void CheckAndCreateBox()
    {
        var now = TimeUtils.GetCurrentTime();
        for (var key = 0; key < _boxes.Length; key++)
        {
            var box = _boxes[key] ??= new HiddenBoxData { Key = key };
            if (box.IsInit || box.LastGetTime + CreateBoxTime >= now)
                continue;
            var position = GetCirclePosition(key);
            (box.IsInit, box.LastGetTime, box.RewardIndex, box.X, box.Z) = (true, now, Gambler.Gamble(RewardKinds), position.X, position.Z);
        }
    }

    /// <summary>Records that a chest was opened; the caller grants its contents.</summary>
    public void GetHiddenBox(int key)
    {
        if (FindHiddenBox(key) is not { } box)
            return;
        (box.LastGetTime, box.IsInit, box.Total) = (TimeUtils.GetCurrentTime(), false, box.Total + 1);
        quests.UpdateProgress(QuestType.OpenHiddenChest, 1);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var record = saveData.PlayDataExt.HiddenBox ??= new HiddenBoxSaveData();
        if (record.hiddenBox?.Length != MaxHiddenBoxCount)
            record.hiddenBox = new HiddenBoxData?[MaxHiddenBoxCount];
        _boxes = record.hiddenBox;
        CheckAndCreateBox();
    }
}
