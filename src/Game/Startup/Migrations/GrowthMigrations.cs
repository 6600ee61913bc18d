namespace Quorvane.Startup;

/// <summary>Resets all masteries, and grants new potions according to the hero's levels.</summary>
internal sealed class AfterMigration002(int current) : ISaveDataMigration(current, 3)
{
    private const int FirstLevel = 10;
    private const int LevelsPerPotion = 40;

    public override void Migration(SaveData saveData)
    {
        var (items, masteries) = (Main.Instance.Get<ItemManager>(), Main.Instance.Get<MasteryManager>());
        foreach (var tree in masteries.Trees)
            masteries.ResetMastery(tree.Nodes[0]);
        if (items.Get(MasteryManager.LevelUpCurrency) is { IsZero: false } oldPotions)
            items.Use(MasteryManager.LevelUpCurrency, oldPotions, ActionLogType.Migration, ActionLogDetailType.Use, ItemTrace.Am002MasteryReset);
        items.DeleteCurrencyLog(MasteryManager.LevelUpCurrency);
        if (Main.Instance.Get<UpgradeManager>().GetTotalStatLevel() is >= FirstLevel and var level)
        {
            items.Add(MasteryManager.LevelUpCurrency, (level - FirstLevel) / LevelsPerPotion + 1,
                ActionLogType.Migration, ActionLogDetailType.Acquire, ItemTrace.Am002MasteryReset);
        }
    }
}

/// <summary>Restarts the quests that pay mastery potions.</summary>
internal sealed class AfterMigration003() : ISaveDataMigration(3, 4)
{
    public override void Migration(SaveData saveData)
    {
        foreach (var quest in Main.Instance.Get<RepeatQuestManager>().QuestDataTable)
        {
            if (quest.GetSaveData() is not QuestSaveData record
                || !quest.Reward.Exists(static reward => reward.ItemType is ItemType.Currency && reward.SubType == nameof(CurrencyType.MasteryPotion)))
                continue;
            record.Init();
            record.TotalGet = 0;
            quest.CheckBadge();
        }
    }
}

/// <summary>Clears the arena record of the current season.</summary>
internal sealed class AfterMigration006() : ISaveDataMigration(6, 7)
{
    public override void Migration(SaveData saveData)
    {
        if (saveData.PlayDataExt.Pvp is { } arena)
            (arena.Wins, arena.Losses, arena.WinStreak) = (0, 0, 0);
    }
}

/// <summary>Refunds the potions of the elemental masteries, and replaces two obsolete spirit stone options.</summary>
internal sealed class AfterMigration007() : ISaveDataMigration(7, 8)
{
    public override void Migration(SaveData saveData)
    {
        var masteries = Main.Instance.Get<MasteryManager>();
        foreach (var tree in masteries.Trees.Skip(1))
            masteries.ResetMastery(tree.Nodes[0]);
        foreach (var option in saveData.ItemData.SpiritStone?.Stones.Values.SelectMany(static stone => stone.Stats) ?? [])
        {
            option.Type = option.Type switch
            {
                StatType.Weapon_AttackSpeed_Mult => StatType.Weapon_AttackSpeed,
                StatType.Skill_AttackSpeed_Mult => StatType.Skill_AttackSpeed,
                var other => other,
            };
        }
    }
}
