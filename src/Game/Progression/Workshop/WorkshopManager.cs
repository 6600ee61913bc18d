namespace Quorvane.Progression;

/// <summary>The workshop's own level, which rises by making stones.</summary>
public sealed class WorkshopManager(QuestManager questManager) : IDisposable
{
    public const int MaxLevel = 70;

    private static readonly int[] FirstGoals = [5, 20, 100, 200, 500];

    private readonly ReactiveProperty<int> _workshopLevel = new();
    private SpiritStoneWorkshopSave _saveData = new();

    public ReadOnlyReactiveProperty<int> WorkshopLevel => _workshopLevel;

    public int Level => _saveData.Level;

    public bool IsMaxLevel => Level >= MaxLevel;

    public BigNumber Exp => _saveData.Exp;

    /// <summary>The experience that the next level needs.</summary>
    public BigNumber GoalExp => GetGoalExp(Math.Max(1, Level));

    public static int GetGoalExp(int level) => level switch
    {
        _ when level <= FirstGoals.Length => FirstGoals[level - 1],
        < 50 => 500 * level - 2_000,
        _ => 100 * (int)Math.Round(230 * Math.Pow(1.1, level - 50), MidpointRounding.AwayFromZero),
    };

    public void Bind(SpiritStoneWorkshopSave saveData)
    {
        _saveData = saveData;
        _workshopLevel.Value = saveData.Level;
    }

    /// <summary>Levels up when there is enough experience; at the cap, experience keeps growing.</summary>
    public void AddExp(int exp)
    {
        _saveData.Exp += exp;
        while (!IsMaxLevel && Exp >= GoalExp)
        {
            _saveData.Exp -= GoalExp;
            _saveData.Level++;
            questManager.UpdateProgress(QuestType.WorkshopLevel, Level);
            EventTracker.WorkShopLevel(Level);
        }
        _workshopLevel.Value = Level;
    }

    public void Dispose() => _workshopLevel.Dispose();
}
