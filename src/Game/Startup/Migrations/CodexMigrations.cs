namespace Quorvane.Startup;

/// <summary>Counts for the codex what was gathered before it was there.</summary>
internal sealed class AfterMigration005() : ISaveDataMigration(5, 6)
{
    public override void Migration(SaveData saveData) => Main.Instance.Get<CodexManager>().BackfillProgressFromItemLogs(saveData.CurrencyData.Log);
}

/// <summary>Takes back what merged and returned pieces had brought the codex.</summary>
internal sealed class AfterMigration009() : ISaveDataMigration(9, 10)
{
    public override void Migration(SaveData saveData) => Main.Instance.Get<CodexManager>().RecalculateEquipmentProgressFromItemLogs(saveData.CurrencyData.Log);
}

/// <summary>Fills two collections of skills that came later than the others.</summary>
internal sealed class AfterMigration010() : ISaveDataMigration(10, 11)
{
    public override void Migration(SaveData saveData) =>
        Main.Instance.Get<CodexManager>().BackfillSkillProgressFromItemLogs(saveData.CurrencyData.Log, ["Illusionist", "UnstableMagic"]);
}
