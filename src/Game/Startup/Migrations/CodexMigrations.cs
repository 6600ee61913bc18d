namespace Quorvane.Startup;

/// <summary>Credits the codex with items gathered before it existed.</summary>
internal sealed class AfterMigration005() : ISaveDataMigration(5, 6)
{
    public override void Migration(SaveData saveData) => Main.Instance.Get<CodexManager>().BackfillProgressFromItemLogs(saveData.CurrencyData.Log);
}

/// <summary>Removes the codex progress of merged and returned pieces.</summary>
internal sealed class AfterMigration009() : ISaveDataMigration(9, 10)
{
    public override void Migration(SaveData saveData) => Main.Instance.Get<CodexManager>().RecalculateEquipmentProgressFromItemLogs(saveData.CurrencyData.Log);
}

/// <summary>Backfills two skill collections that were added later.</summary>
internal sealed class AfterMigration010() : ISaveDataMigration(10, 11)
{
    public override void Migration(SaveData saveData) =>
        Main.Instance.Get<CodexManager>().BackfillSkillProgressFromItemLogs(saveData.CurrencyData.Log, ["Illusionist", "UnstableMagic"]);
}
