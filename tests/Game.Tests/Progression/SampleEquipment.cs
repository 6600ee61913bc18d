using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

/// <summary>The gallery player's bag with gear of all tiers, his artifacts and his codex.</summary>
internal static class SampleEquipment
{
    private static readonly EquipmentKey[] Worn =
    [
        EquipmentKey.Sword_Superior_0, EquipmentKey.Armor_Superior_1, EquipmentKey.Helmet_Normal_1,
        EquipmentKey.Gloves_Superior_0, EquipmentKey.Ring_Superior_2, EquipmentKey.Amulet_Normal_0,
    ];

    public static void AddTo(SaveData save)
    {
        var bag = save.ItemData.Equip = new EquipmentInventorySave();
        foreach (var key in Worn)
            bag.Equipments.Add(Piece(key, Tier.S + bag.Equipments.Count % 2, 2 - bag.Equipments.Count % 3, 60 - bag.Equipments.Count * 3, isEquipped: true));
        // Counted per slot, so that a new kind changes only pieces of its own slot.
        foreach (var (key, index) in EquipmentKeyHelper.CachedAllTypes.Concat(EquipmentKeyHelper.CachedAllTypes)
            .GroupBy(static key => key.GetSlotType()).SelectMany(static slot => slot.Select(static (key, index) => (key, index))))
            bag.Equipments.Add(Piece(key, key.IsSuperior() ? Tier.A + index % 3 : (Tier)(index % 5), 0, 1 + index * 7 % 30, isEquipped: false));
        foreach (var piece in bag.Equipments)
            piece.Id = ++bag.Total;
        bag.promotions.AddRange([Stack(EquipmentKey.WeaponPromotion, Tier.A, 7), Stack(EquipmentKey.RingPromotion, Tier.S, 3)]);

        var play = save.PlayData;
        play.Artifact = new ArtifactData { artifactList = [.. Enum.GetValues<ArtifactType>().Skip(1).Select(ArtifactOf)] };
        play.ArtifactBox = new ArtifactBoxSave
        {
            BoxProgress = 14,
            CurrentBonus = 1,
            boxList = [.. Enum.GetValues<ArtifactBoxTier>().Select(static tier => new ArtifactBoxSaveData { Tier = tier, Amount = 120 >> (int)tier * 2 })],
        };
        play.Stage!.FindMonsterList.AddRange(Enum.GetValues<MonsterKey>()
            .Where(static monster => (int)monster is >= 0 and < 18).Select(static monster => monster.ToString()));
        save.PlayDataExt.Codex = new CodexSaveData
        {
            SchemaVersion = 2,
            Progress =
            {
                ["SwordChronicle"] = Progress(2, ("Sword_Normal_0:0", 12), ("Sword_Normal_0:1", 9), ("Sword_Normal_0:2", 6), ("Sword_Normal_0:3", 4)),
                ["TuskelFirstStep"] = Progress(10, ("Sword_Normal_0:-1", 3)),
                ["FireEntry"] = Progress(3, ("Firebolt:-1", 9), ("BurningGround:-1", 4)),
            },
            MonsterRewardClaimed = ["Monster_Footman", "Monster_Archer", "Monster_Mage"],
        };
    }

    private static EquipmentSave Piece(EquipmentKey key, Tier tier, int grade, int level, bool isEquipped) => new()
    {
        Key = key,
        Tier = tier,
        Grade = grade,
        Level = level,
        Ascension = (level - 1) / 10,
        IsEquipped = isEquipped,
        IsLocked = level == 8,
    };

    private static EquipmentSave Stack(EquipmentKey key, Tier tier, int amount) => new() { Key = key, Tier = tier, Amount = amount };

    private static ArtifactSaveData ArtifactOf(ArtifactType type) =>
        new() { Type = type, IsActive = (int)type % 3 != 0, Grade = (int)type * 5 % 11 * ((int)type % 3 == 0 ? 0 : 1), Amount = (int)type * 7 % 45 };

    private static CodexProgress Progress(int level, params (string Key, long Points)[] points) =>
        new() { Level = level, Points = points.ToDictionary(static entry => entry.Key, static entry => entry.Points) };
}

public sealed class EquipmentBag : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Root.Add(Injector.Create<PanelCharacterEquipment>().OnPanel().At(0, 996, 1080, 770));
}

public sealed class EquipmentPiece : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupEquipmentInfo>(static popup =>
        popup.SetData(Main.Instance.Get<EquipmentManager>().GetSlotEquipment(EquipmentSlotType.Weapon)!));
}

public sealed class EquipmentOfOthers : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupEquipmentInfo>(static popup =>
        popup.SetDataReadOnly(Main.Instance.Get<EquipmentManager>().GenerateEquipment(EquipmentKey.Bow_Normal_1, Tier.A, 0)!));
}

public sealed class EquipmentResets : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop<PopupEquipmentReset>(static popup =>
            popup.SetData(Main.Instance.Get<EquipmentManager>().GetSlotEquipment(EquipmentSlotType.Weapon)!, static _ => { }));
        screens.Root.Tree!.Press("tabReset");
    }
}

public sealed class EquipmentMergeAll : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_EquipmentUpgrade);
}

public sealed class EquipmentMerge : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupEquipmentUpgrade>(static popup =>
        popup.SetTargetEquipment(Main.Instance.Get<EquipmentManager>().Inventory.First(static piece => piece is { Tier: Tier.A, IsEquipped: false })));
}
