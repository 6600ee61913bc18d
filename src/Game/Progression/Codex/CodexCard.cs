namespace Quorvane.Progression;

/// <summary>A collection: its items with their points, and the stat its levels give.</summary>
public sealed class CodexCard : Node
{
    private const float SlotSize = 104;

    private readonly CodexManager _codex;
    private readonly EquipmentManager _equipment;
    private readonly SkillManager _skills;
    private readonly Func<CodexData> _collection;

    public CodexCard(CodexManager codex, EquipmentManager equipment, SkillManager skills, Func<CodexData> collection, Action<CodexData> levelUp)
    {
        (_codex, _equipment, _skills, _collection) = (codex, equipment, skills, collection);
        this.With(
            FrameArt("card").Filling(0, 6, 0, 6),
            Row(
                Column(
                    Label("txtCodexName", collection, static collection => collection.GetTitle()).Left(),
                    Label("txtCodexReward", () => (Collection: collection(), Level), state => RewardText(state.Collection, state.Level))
                        .Sized(26).Left().Colored(Palette.Value))
                    .Spaced(2).Across(Align.Stretch).Sharing(),
                Label("txtCodexLevel", () => (Level, collection().MaxLevel), static progress => $"{progress.Level}/{progress.MaxLevel}").Colored(Palette.Muted),
                Button("btnLevelup", () => LevelUp(levelUp), static () => Lang.K.main_popup_equip_info_btn_upgrade).Primary().Sized(220, 84)
                    .ShownWhile(() => _codex.CanLevelUp(collection())),
                Icon("ui_check", 64).Named("completeGroup").ShownWhile(() => Level >= collection().MaxLevel)).Spaced(18).Filling(28, 20, 24, 190),
            Row().Spaced(20).Each(() => collection().Components, ComponentCell).Filling(32, 122, 24, 20));
    }

    private int Level => _codex.GetLevel(_collection());

    /// <summary>Flashes this card, where the player looks, even if the collection moves within the list.</summary>
    private void LevelUp(Action<CodexData> levelUp)
    {
        levelUp(_collection());
        this.Flash();
    }

    private static string RewardText(CodexData collection, int level) =>
        collection.RewardStatType.GetStatName()
        + (level > 0 ? $" +{Reward(collection, level)}" : "")
        + (level > 0 && level < collection.MaxLevel ? " >" : "")
        + (level < collection.MaxLevel ? $" +{Reward(collection, level + 1)}" : "");

    private static string Reward(CodexData collection, int level) => StatCategory.FormatValue(collection.RewardStatType, collection.RewardStatValue * level);

    private Node ComponentCell(Func<CodexComponent> component) => Column(
        Group(ComponentIcon(component)).Sized(SlotSize, SlotSize)
            .Bound(() => Points(component()) > 0, static (face, isFound) => face.Opacity = isFound ? 1 : 0.4f),
        Label("txtPoint", () => (Points: Points(component()), Required: Required(component())),
            static progress => progress.Required == 0 ? $"{progress.Points}" : $"{progress.Points}/{progress.Required}")
            .Sized(24).Bound(() => Points(component()) >= Required(component()),
                static (label, isEnough) => label.Color = isEnough ? Palette.Good : Palette.Muted)).Spaced(6);

    private Node ComponentIcon(Func<CodexComponent> component)
    {
        ItemBase? item = null;
        UIButton cell = null!;
        cell = ItemCell(() => item, SlotSize, shown => Explain(shown, cell), static () => "")
            .Bound(component, (_, newComponent) => item = ItemOf(newComponent));
        cell.OnlyExplains = true;
        return cell;
    }

    private static void Explain(ItemBase item, Node cell)
    {
        if (item is EquipmentItem { Tier: Tier.None })
            UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetInfo(item.GetName, static () => Lang.K.main_popup_codex_any_tier, cell));
        else
            ItemInfo.Show(item, cell);
    }

    private ItemBase? ItemOf(CodexComponent component) => _collection().CollectionType is CollectionType.Equipment
        ? EquipmentOf(component)
        : _skills.GetSkillRef(Enum.Parse<SkillName>(component.Key)) is { } skill ? new SkillItem(skill, null, 0, ItemType.Skills) : null;

    private EquipmentItem? EquipmentOf(CodexComponent component)
    {
        var equipment = _equipment.GenerateEquipment(Enum.Parse<EquipmentKey>(component.Key), component.Tier, 0);
        // Restores Tier.None, meaning any tier.
        equipment?.SaveData.Tier = component.Tier;
        return equipment;
    }

    private long Points(CodexComponent component) => _codex.GetPoints(_collection(), component);

    private int Required(CodexComponent component) => Level < _collection().MaxLevel
        ? CodexRules.GetRequired(_collection().CollectionType, component.Tier, Level)
        : 0;
}
