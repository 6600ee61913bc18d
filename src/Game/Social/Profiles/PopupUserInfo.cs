namespace Quorvane.Social;

/// <summary>What everybody may know about a player: how far he is, and what he wears.</summary>
public sealed class PopupUserInfo : Popup
{
    private const float Inner = 824;
    private const float CellGap = 16;
    private const float Cell = (Inner - 5 * CellGap) / 6;

    private static readonly EquipmentSlotType[] _equipmentSlots =
    [
        EquipmentSlotType.Weapon, EquipmentSlotType.Armor, EquipmentSlotType.Helmet,
        EquipmentSlotType.Gloves, EquipmentSlotType.Ring, EquipmentSlotType.Amulet,
    ];

    private static readonly SkillAttribute[] _stoneSlots =
        [SkillAttribute.Fire, SkillAttribute.Ice, SkillAttribute.Lightning, SkillAttribute.Wind, SkillAttribute.Light, SkillAttribute.Dark];

    private static readonly RuneSlot[] _runeSlots = [RuneSlot.Left, RuneSlot.Center, RuneSlot.Right];

    private readonly FriendManager _friends = Main.Instance.Get<FriendManager>()!;
    private UserSimpleData _userSimpleData = new();
    private EquipmentItem?[] _equipment = [];
    private SpiritStoneItem?[] _stones = [];
    private RuneItem[] _runes = [];

    private string Id => _userSimpleData.numberId.ToString();

    private bool IsOwn => _userSimpleData.numberId == (Main.Instance.Get<NetworkManager>()?.GetUserNumberId() ?? 0);

    public void SetData(UserSimpleData userSimpleData)
    {
        _userSimpleData = userSimpleData;
        var worn = userSimpleData.statData;
        _equipment = Array.ConvertAll(worn?.Equipments ?? [], static piece => piece is null ? null : Main.Instance.Get<EquipmentManager>()!.GenerateEquipment(piece));
        _stones = Array.ConvertAll(worn?.SpiritStones ?? [], static stone => stone is null ? null : Main.Instance.Get<SpiritStoneManager>()!.CreateEquipStone(stone));
        _runes = [.. (worn?.Runes ?? []).Select(Main.Instance.Get<RuneManager>()!.GenerateRune).OfType<RuneItem>()];
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_userinfo_title,
        Summary(),
        Heading(static () => Lang.K.main_popup_userinfo_txt_equipments),
        Row([.. _equipmentSlots.Select(EquipmentSlot)]).Spaced(CellGap).Wide(Inner),
        Heading(static () => Lang.K.main_popup_userinfo_txt_equipstones),
        Row([.. _stoneSlots.Select(StoneSlot)]).Spaced(CellGap).Wide(Inner),
        Heading(static () => Lang.K.main_popup_userinfo_txt_runes),
        Row([.. _runeSlots.Select(RuneSlotView)]).Spaced(CellGap),
        FriendButtons(),
        CloseButton(Close));

    private Flow Summary() => Row(
        PortraitWidgets.Portrait(() => _userSimpleData.numberId, () => _userSimpleData.portrait, 190),
        Column(
            Label("txtName", () => _userSimpleData.name ?? "").Styled(TextStyles.Name).Left(),
            Row(Icon("Icon_Attack", 42), Label("txtPower", () => _userSimpleData.power, static power => BigNumber.LongScoreToString(power)).Coloured(Palette.Value),
                Icon("atlas_main_status", 42), Label("txtChapter", () => _userSimpleData.ParseChapter(), static at => Constants.StringUtils.GetChapterString(at.Chapter, at.Wave)))
                .Spaced(12).Along(Side.Start),
            Row(Label("txtUid", () => _userSimpleData.numberId, static id => Lang.K.main_popup_settings_txt_user_id(id)).Sized(26).Coloured(Palette.Muted).Left().Sharing(),
                Button("btnCopyUid", CopyUid, static () => Lang.K.main_copy).Neutral().Sized(150, 76)).ShownWhile(() => !Knights.IsKnight(_userSimpleData.numberId)),
            Label("txtKnight", static () => Lang.K.main_popup_userinfo_txt_knight).Sized(26).Coloured(Palette.Muted).Left()
                .ShownWhile(() => Knights.IsKnight(_userSimpleData.numberId)))
            .Spaced(8).Across(Side.Stretch).Sharing()).Spaced(24).Padded(20, 18).OnWell().Wide(Inner);

    private Flow FriendButtons() => Row(
        Button("btnAddFriend", () => Change(FriendActions.Request), static () => Lang.K.main_item_friend_btn_add_friend).Primary().Guarded().Sized(340, 104)
            .ShownWhile(() => !IsOwn && !_friends.IsFriend(Id) && !_friends.IsRequested(Id)),
        Label("friendRequestCompleteGroup", static () => Lang.K.main_item_friend_txt_add_friend_complete).Coloured(Palette.Good)
            .ShownWhile(() => !IsOwn && !_friends.IsFriend(Id) && _friends.IsRequested(Id)),
        Button("btnDelFriend", ConfirmDeleteFriend, static () => Lang.K.main_popup_friend_btn_delete).Neutral().Guarded().Sized(340, 104)
            .ShownWhile(() => !IsOwn && _friends.IsFriend(Id)));

    private static Label Heading(Func<string> text) => Label(text).Coloured(Palette.Muted);

    private Node EquipmentSlot(EquipmentSlotType slot) => Slot($"EquipmentSlotType_{slot}",
        EquipmentWidgets.EquipmentCell(() => _equipment.ElementAtOrDefault((int)slot), size: Cell), () => _equipment.ElementAtOrDefault((int)slot) is not null);

    private Node StoneSlot(SkillAttribute element)
    {
        var stone = () => _stones.ElementAtOrDefault((int)element);
        return Slot(element.GetImage()?.Name ?? "", StoneWidgets.StoneCell(stone, Cell, static shown => UIManager.Instance.ShowItemDetailInfo(shown)), () => stone() is not null);
    }

    private Node RuneSlotView(RuneSlot slot)
    {
        var rune = () => Array.Find(_runes, rune => rune.Slot == slot);
        return Slot("atlas_main_icon_characterrune",
            ItemCell(rune, Cell, amount: () => rune() is { } shown ? Lang.K.main_level(shown.Level) : ""), () => rune() is not null);
    }

    /// <summary>A place with the sign of what belongs there while it is empty.</summary>
    private static Node Slot(string sign, Node item, Func<bool> isTaken) => Group(
        Group(FrameArt("well"), Icon(sign, Cell * 0.56f).Centred().Faded(0.4f)).Filling(), item.ShownWhile(isTaken)).Sized(Cell, Cell);

    private void ConfirmDeleteFriend() => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
        Lang.K.main_notice, Lang.K.main_popup_friend_txt_delete_confirm, ok: () => Change(FriendActions.Delete), cancel: static () => { }));

    private async void Change(Func<FriendManager, string, Task> change)
    {
        UIManager.Instance.PopLoading();
        try
        {
            await change(_friends, Id);
        }
        finally
        {
            UIManager.Instance.CloseLoading();
        }
    }

    private void CopyUid()
    {
        if (Tree?.Device is not { } device)
            return;
        device.Clipboard = _userSimpleData.numberId.ToString();
        UIManager.Instance.PopToastMessage(Lang.K.main_complete_copy);
    }
}
