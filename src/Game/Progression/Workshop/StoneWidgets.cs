namespace Quorvane.Progression;

internal static class StoneWidgets
{
    public static UIButton StoneCell(Func<SpiritStoneItem?> stone, float size, Action<SpiritStoneItem> click) =>
        ItemCell(stone, size, item => click((SpiritStoneItem)item), () => stone() is { } shown ? Lang.K.main_level(shown.Level) : "");

    /// <summary>An element's slot: its stone, or the element's icon, with a lock while the slot is locked.</summary>
    public static Node StoneSlot(SpiritStoneManager stones, SkillAttribute element, float size, Action<SpiritStoneItem> click) => Group(
        StoneCell(() => stones.GetEquippedStone(element), size, click).ShownWhile(() => stones.GetEquippedStone(element) is not null),
        Touchable("btnSlot", () => ExplainLock(stones, element), Group(
            FrameArt("well"),
            Icon(element.GetImage()?.Name, size * 0.56f).Centered().Faded(0.5f),
            Icon("ui_lock", size * 0.36f).Centered(0, size * 0.22f).ShownWhile(() => stones.CheckSlotLock(element))).Filling())
            .EnabledWhile(() => stones.CheckSlotLock(element)).Sized(size, size).ShownWhile(() => stones.GetEquippedStone(element) is null))
        .Sized(size, size).Named("slot" + element);

    /// <summary>Lets a newly equipped stone fly to its slot on the bench, which flashes.</summary>
    public static void FlyToBench(SpiritStoneItem stone, Node source)
    {
        if (UIManager.Instance.Root.Find("Workshop")?.Find("slot" + stone.EquipSlotType) is { } slot && stone.GetImage()?.Name is { } icon)
            UIManager.Instance.ShowGetCurrencyAnimation(icon, source.RectOnCanvas(), slot, 1, isSpread: false, onLanded: () => slot.Flash());
    }

    public static void ShowStone(SpiritStoneItem stone) => UIManager.Instance.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([stone], stone));

    private static void ExplainLock(SpiritStoneManager stones, SkillAttribute element) =>
        UIManager.Instance.PopToastMessage(stones.GetSlotLockDescription(element));
}
