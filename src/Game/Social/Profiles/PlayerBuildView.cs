namespace Quorvane.Social;

/// <summary>What a player wears: equipment, spirit stones and runes.</summary>
internal sealed class PlayerBuildView : Flow
{
    private const float CellGap = 28;

    private static readonly RuneSlot[] RuneSlots = [RuneSlot.Left, RuneSlot.Center, RuneSlot.Right];

    private readonly float _cellSize;
    private EquipmentItem?[] _equipment = [];
    private SpiritStoneItem?[] _stones = [];
    private RuneItem[] _runes = [];

    public PlayerBuildView(float width) : base(isRow: false)
    {
        _cellSize = (width - 5 * CellGap) / 6;
        this.Spaced(20).Wide(width).With(
            Heading(static () => Lang.K.main_popup_userinfo_txt_equipments),
            Row([.. EquipmentSlotTypeHelper.AllValidTypes.Select(EquipmentSlot)]).Spaced(CellGap),
            Heading(static () => Lang.K.main_popup_userinfo_txt_equipstones),
            Row([.. SpiritStoneManager.ValidAttributes.Select(StoneSlot)]).Spaced(CellGap),
            Heading(static () => Lang.K.main_popup_userinfo_txt_runes),
            Row([.. RuneSlots.Select(RuneSlotView)]).Spaced(CellGap));
    }

    public void SetData(UserSimpleStatData? build)
    {
        _equipment = Array.ConvertAll(build?.Equipments ?? [],
            static equipment => equipment is null ? null : Main.Instance.Get<EquipmentManager>().GenerateEquipment(equipment));
        _stones = Array.ConvertAll(build?.SpiritStones ?? [],
            static stone => stone is null ? null : Main.Instance.Get<SpiritStoneManager>().CreateEquipStone(stone));
        _runes = [.. (build?.Runes ?? []).Select(Main.Instance.Get<RuneManager>().GenerateRune).OfType<RuneItem>()];
    }

    private static Label Heading(Func<string> text) => Label(text).Colored(Palette.Muted);

    private Node EquipmentSlot(EquipmentSlotType slot) => Slot(slot.GetImage()?.Name ?? "",
        EquipmentWidgets.EquipmentCell(() => _equipment.ElementAtOrDefault((int)slot), size: _cellSize),
        () => _equipment.ElementAtOrDefault((int)slot) is not null);

    private Node StoneSlot(SkillAttribute element)
    {
        var stone = () => _stones.ElementAtOrDefault((int)element);
        return Slot(element.GetImage()?.Name ?? "", StoneWidgets.StoneCell(stone, _cellSize, StoneWidgets.ShowStone), () => stone() is not null);
    }

    private Node RuneSlotView(RuneSlot slot)
    {
        var rune = () => Array.Find(_runes, rune => rune.Slot == slot);
        return Slot("atlas_main_icon_characterrune",
            ItemCell(rune, _cellSize, amount: () => rune() is { } equipped ? Lang.K.main_level(equipped.Level) : ""), () => rune() is not null);
    }

    /// <summary>A slot that shows what belongs there while it is empty.</summary>
    private Node Slot(string icon, Node item, Func<bool> isFilled) => Group(
        Group(FrameArt("well"), Icon(icon, _cellSize * 0.56f).Centered().Faded(0.4f)).Filling(), item.ShownWhile(isFilled)).Sized(_cellSize, _cellSize);
}
