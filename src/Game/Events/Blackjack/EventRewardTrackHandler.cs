namespace Quorvane.Events;

/// <summary>A looping track of rewards that points unlock in order. Most rewards grow with each lap.</summary>
public sealed record EventRewardTrackSettings(IReadOnlyList<EventRewardTrackSlotData> Slots, int PointsPerSlot, ItemTrace RewardTrace)
{
    /// <summary>The highest reward multiplier; 0 for no limit.</summary>
    public int LapMultiplierCap { get; init; }

    /// <summary>Growth per completed lap, in percent of the base amount.</summary>
    public int LapMultiplierStepPercent { get; init; } = 100;
}

/// <summary>A slot that has just paid, with the amounts granted.</summary>
public readonly record struct EventRewardTrackSlotOpened(int SlotIndex, int Lap, decimal Multiplier, IReadOnlyList<RewardData> Rewards);

/// <summary>The player's position on a track. Points accumulate before a slot until its reward is chosen.</summary>
public sealed class EventRewardTrackHandler(ItemManager items, EventRewardTrackSettings settings) : IDisposable
{
    private const int NotChosen = -1;

    private readonly Subject<EventRewardTrackSlotOpened> _slotOpened = new();
    private readonly Subject<int> _lapChanged = new();
    private EventRewardTrackSaveData _saveData = new();

    public Observable<EventRewardTrackSlotOpened> OnSlotOpened => _slotOpened;

    /// <summary>Emits the new lap before the old lap's last slot is reported.</summary>
    public Observable<int> OnLapChanged => _lapChanged;

    public int SlotCount => settings.Slots.Count;
    public int PointsPerSlot => settings.PointsPerSlot;
    public int CurrentSlotIndex => _saveData.SlotIndex;
    public int Lap => _saveData.Lap;
    public int Progress => _saveData.Progress;
    public decimal CurrentMultiplier => GetMultiplier(Lap);

    /// <summary>Whether the next slot waits for the player's choice.</summary>
    public bool IsSelectionGatePending => IsChoiceSlot(CurrentSlotIndex) && GetSelection(CurrentSlotIndex) == NotChosen;

    /// <summary>Binds the record, and repairs one that doesn't fit the track.</summary>
    public void Bind(EventRewardTrackSaveData record)
    {
        _saveData = record;
        if (record.Selections?.Count != SlotCount)
            record.Selections = [.. Enumerable.Repeat(NotChosen, SlotCount)];
        record.Lap = Math.Max(1, record.Lap);
        record.Progress = Math.Max(0, record.Progress);
        if (record.SlotIndex < 0 || record.SlotIndex >= SlotCount)
            record.SlotIndex = 0;
    }

    public decimal GetMultiplier(int lap)
    {
        var percent = 100 + Math.Max(0, lap - 1L) * settings.LapMultiplierStepPercent;
        return (settings.LapMultiplierCap > 0 ? Math.Min(percent, settings.LapMultiplierCap * 100L) : percent) / 100m;
    }

    public bool IsChoiceSlot(int slotIndex) => settings.Slots[slotIndex].IsChoice;

    public int GetSelection(int slotIndex) => _saveData.Selections?[slotIndex] ?? NotChosen;

    /// <summary>What the slot pays on that lap; the first option if none is chosen yet.</summary>
    public IReadOnlyList<RewardData> GetMultiplierRewardData(int slotIndex, int lap)
    {
        var (slot, multiplier) = (settings.Slots[slotIndex], GetSlotMultiplier(slotIndex, lap));
        var options = slot.GetOptions(lap);
        return slot.IsChoice
            ? [Multiply(options[Math.Clamp(GetSelection(slotIndex), 0, options.Count - 1)], multiplier)]
            : [.. options.Select(option => Multiply(option, multiplier))];
    }

    /// <summary>Opens every slot that the points reach, and grants its rewards.</summary>
    public void AddPoints(int points)
    {
        _saveData.Progress += Math.Max(0, points);
        OpenReachedSlots();
    }

    /// <summary>Chooses the reward of the next slot, or of a later one.</summary>
    public bool TrySelect(int slotIndex, int optionIndex)
    {
        if (slotIndex < CurrentSlotIndex || slotIndex >= SlotCount || !IsChoiceSlot(slotIndex)
            || (uint)optionIndex >= (uint)settings.Slots[slotIndex].Options.Count)
            return false;
        _saveData.Selections![slotIndex] = optionIndex;
        OpenReachedSlots();
        return true;
    }

    public void Dispose()
    {
        _slotOpened.Dispose();
        _lapChanged.Dispose();
    }

    private static RewardData Multiply(RewardData source, decimal multiplier) =>
        new(source) { Amount = (source.Amount * (int)(multiplier * 100) / 100).GetFloor() };

    private decimal GetSlotMultiplier(int slotIndex, int lap) =>
        settings.Slots[slotIndex] is { ApplyLapMultiplier: true, HasLapRewards: false } ? GetMultiplier(lap) : 1;

    private void OpenReachedSlots()
    {
        while (_saveData.Progress >= PointsPerSlot && !IsSelectionGatePending)
        {
            _saveData.Progress -= PointsPerSlot;
            Open(CurrentSlotIndex);
        }
    }

    private void Open(int slotIndex)
    {
        var rewards = GetMultiplierRewardData(slotIndex, Lap);
        var opened = new EventRewardTrackSlotOpened(slotIndex, Lap, GetSlotMultiplier(slotIndex, Lap), rewards);
        items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, settings.RewardTrace, isMerge: true);
        // The next lap asks again.
        _saveData.Selections![slotIndex] = NotChosen;
        _saveData.SlotIndex = (slotIndex + 1) % SlotCount;
        if (_saveData.SlotIndex == 0)
            _lapChanged.OnNext(++_saveData.Lap);
        _slotOpened.OnNext(opened);
    }
}
