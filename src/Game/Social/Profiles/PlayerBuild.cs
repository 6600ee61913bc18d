namespace Quorvane.Social;

/// <summary>What a player wears: equipment, spirit stones and runes.</summary>
internal sealed class PlayerBuild : Flow
{
    private const float CellGap = 28;

    private static readonly RuneSlot[] RuneSlots = [RuneSlot.Left, RuneSlot.Center, RuneSlot.Right];

    private readonly float _cell;
    private EquipmentItem?[] _equipment = [];
    private SpiritStoneItem?[] _stones = [];
    private RuneItem[] _runes = [];

    public PlayerBuild(float width) : base(isRow: false)
    {
        _cell = (width - 5 * CellGap) / 6;
        this.Spaced(20).Wide(width).With(
            Heading(static () => Lang.K.main_popup_userinfo_txt_equipments),
            Row([.. EquipmentSlotTypeHelper.AllValidTypes.Select(EquipmentSlot)]).Spaced(CellGap),
            Heading(static () => Lang.K.main_popup_userinfo_txt_equipstones),
            Row([.. SpiritStoneManager.ValidAttributes.Select(StoneSlot)]).Spaced(CellGap),
            Heading(static () => Lang.K.main_popup_userinfo_txt_runes),
            Row([.. RuneSlots.Select(RuneSlotView)]).Spaced(CellGap));
    }

    public void SetData(UserSimpleStatData? worn)
    {
        _equipment = Array.ConvertAll(worn?.Equipments ?? [], static piece => piece is null ? null : Main.Instance.Get<EquipmentManager>().GenerateEquipment(piece));
        _stones = Array.ConvertAll(worn?.SpiritStones ?? [], static stone => stone is null ? null : Main.Instance.Get<SpiritStoneManager>().CreateEquipStone(stone));
        _runes = [.. (worn?.Runes ?? []).Select(Main.Instance.Get<RuneManager>().GenerateRune).OfType<RuneItem>()];
    }

    private static Label Heading(Func<string> text) => Label(text).Coloured(Palette.Muted);

    private Node EquipmentSlot(EquipmentSlotType slot) => Slot(slot.GetImage()?.Name ?? "",
        EquipmentWidgets.EquipmentCell(() => _equipment.ElementAtOrDefault((int)slot), size: _cell), () => _equipment.ElementAtOrDefault((int)slot) is not null);

    private Node StoneSlot(SkillAttribute element)
    {
        var stone = () => _stones.ElementAtOrDefault((int)element);
        return Slot(element.GetImage()?.Name ?? "", StoneWidgets.StoneCell(stone, _cell, StoneWidgets.ShowStone), () => stone() is not null);
    }

    private Node RuneSlotView(RuneSlot slot)
    {
        var rune = () => Array.Find(_runes, rune => rune.Slot == slot);
        return Slot("atlas_main_icon_characterrune",
            ItemCell(rune, _cell, amount: () => rune() is { } shown ? Lang.K.main_level(shown.Level) : ""), () => rune() is not null);
    }

    /// <summary>A slot that shows what belongs there while it is empty.</summary>
    private Node Slot(string sign, Node item, Func<bool> isTaken) => Group(
        Group(FrameArt("well"), Icon(sign, _cell * 0.56f).Centred().Faded(0.4f)).Filling(), item.ShownWhile(isTaken)).Sized(_cell, _cell);
}
