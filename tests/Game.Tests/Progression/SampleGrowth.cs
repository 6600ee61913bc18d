using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

/// <summary>The gallery player's statues, masteries, runes and spirit stones.</summary>
internal static class SampleGrowth
{
    private static readonly StatType[] Options =
        [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration, StatType.CritDamage, StatType.AddDamage_Boss];

    public static void AddTo(SaveData save)
    {
        var play = save.PlayData;
        play.Statue = new StatueSaveData
        {
            Statues = [.. Enum.GetValues<StatueType>().Select(static type => StatueOf((int)type))],
            RollCount = 61,
        };
        play.Mastery = new MasterySaveData
        {
            Weapon = [.. new[] { 5, 5, 3, 1, 0, 0, 0, 2 }.Select(static level => new MasteryNodeSaveData { Level = level })],
        };
        play.Rune = new RuneSaveData
        {
            runeList = [.. Enum.GetValues<RuneKey>().Where(static key => (int)key % 5 < 3).Select(RuneOf)],
            RightSlotUnlocked = true,
            CenterSlotUnlocked = true,
        };
        play.RuneExcavation = new RuneExcavationSaveData { ExcavationCount = 152, ClaimedRewardLevel = 5 };
        save.ItemData.SpiritStone = new SpiritStoneWorkshopSave
        {
            Level = 12,
            Exp = 2_600,
            Total = 4_213,
            Stones = Enumerable.Range(0, 17).ToDictionary(static id => 4_000L + id, StoneOf),
        };
    }

    private static RuneItemSaveData RuneOf(RuneKey key) => new()
    {
        Key = key,
        Level = 38 - (int)key / 2,
        Amount = (int)key * 7 % 4,
        EquippedSlot = key switch { RuneKey.Fire_B => 0, RuneKey.Sword_S => 1, RuneKey.ChainSawWeapon or RuneKey.Contempt => 3, _ => 0 },
    };

    private static StatueSave StatueOf(int index) => index switch
    {
        0 => new StatueSave { Level = 100, Exp = 3, Total = 935 },
        > 18 => new StatueSave(),
        _ => new StatueSave { Level = 14 - index / 2, Exp = index % 3, Total = 40 },
    };

    /// <summary>The first five are worn, the last one is new.</summary>
    private static SpiritStoneSave StoneOf(int index) => new(4_000 + index)
    {
        SkillAttribute = (SkillAttribute)(index % 6),
        Tier = (Tier)((index * 5 + 4) % 7),
        Level = 30 + index,
        Equipped = index < 5,
        IsInventory = index < 16,
        Stats = [.. Options.Take(4 + index % 3).Select(stat => new SpiritStoneStatSave { Type = stat, Value = 70 + index * 7 % 31 })],
        UniqueStat = (index * 5 + 4) % 7 < 5 ? null
            : new SpiritStoneUniqueStatSave { Skill = Enum.Parse<SkillName>($"ES_{(SkillAttribute)(index % 6)}Damage"), Value = 84 },
    };
}

public sealed class StatueList : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnUpgrade", "tabUpgradeStatue");
}

public sealed class StatueRaised : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var statues = Main.Instance.Get<StatueManager>();
        screens.Pop<PopupStatueInfo>(popup => popup.SetData([(statues.StatueStorage[5], 8), (statues.StatueStorage[16], 3)]));
    }
}

public sealed class StatueReels : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Press("btnUpgrade", "tabUpgradeStatue");
        var statues = Main.Instance.Get<StatueManager>().StatueStorage;
        var creation = new StatueCreation([.. statues.Skip(14)], [statues[16], statues[16], statues[20]], [1, 1, 0], 0);
        screens.Pop<PopupStatueResult>(popup => popup.SetData(creation, screens.Root.All().OfType<PanelUpgradeStatue>().First()));
    }
}

public sealed class MasteryOfWeapons : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnUpgrade", "tabUpgradeCharacteristic");
}

public sealed class MasteryOfFire : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnUpgrade", "tabUpgradeCharacteristic", "tabFire");
}

public sealed class HeroStats : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.All));
}

public sealed class HeroChoice : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(Injector.Create<PanelMyCharacter>());
}

public sealed class HeroHall : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnCharacter");
}
