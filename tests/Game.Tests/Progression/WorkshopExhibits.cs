using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public sealed class WorkshopStones : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(Injector.Create<WorkshopInventory>());
}

public sealed class WorkshopChances : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(Injector.Create<PopupWorkshopInfo>(34));
}

public sealed class WorkshopSkills : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(Injector.Create<PopupWorkshopInfo>(34));
        screens.Root.Tree!.Press("tabSkill");
    }
}

public sealed class AutoWorkshop : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.AutoStoneSetting.tier = Tier.S;
        screens.Pop(Injector.Create<PopupAutoStone>());
    }
}

public sealed class WorkshopBatches : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(Injector.Create<PopupAutoStone>());
        screens.Root.Tree!.Press("dropdownBatch");
    }
}

public sealed class NewStone : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var stone = Main.Instance.Get<SpiritStoneManager>().PendingStone!;
        screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([stone], stone));
    }
}

public sealed class KeptStone : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var kept = Main.Instance.Get<SpiritStoneManager>().Inventory.Where(static stone => !stone.IsEquipped).ToList();
        screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones(kept, kept.MaxBy(static stone => stone.Tier)!));
    }
}

/// <summary>Two skills to compare: the new one and the one it replaces.</summary>
public sealed class StoneThatCostsASkill : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.GetEquippedStone(SkillAttribute.Fire)!.SaveData.UniqueStat = new() { Skill = SkillName.ES_FireWeaponIncrease, Value = 90 };
        var stone = stones.Stats.CreateItem(new SpiritStoneSave(9_000)
        {
            SkillAttribute = SkillAttribute.Fire, Tier = Tier.SSS, Level = 180, UniqueStat = new() { Skill = SkillName.ES_FireDamage, Value = 95 },
            Stats = [.. stones.Stats.GetFirstStats(),
                .. new[] { StatType.AddDamage_Normal, StatType.AddDamage_Boss }
                    .Select(static longest => new SpiritStoneStatSave { Type = longest, Value = 90 })],
        });
        screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([stone], stone));
    }
}

public sealed class StoneMade : IScreenExhibit
{
    public void Open(UIManager screens) =>
        screens.Pop<PopupCreateEquipStone>(static popup => popup.SetData(Main.Instance.Get<SpiritStoneManager>().PendingStone!));
}
