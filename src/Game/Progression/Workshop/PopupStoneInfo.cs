using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>Shows spirit stones one at a time, each compared with the one worn in its slot, to equip or sell.</summary>
public sealed class PopupStoneInfo(SpiritStoneManager stones, SkillManager skills) : Popup
{
    private const string KeyToggleSell = "EquipStoneInfo_Sell_Toggle";

    private List<SpiritStoneItem> _offeredStones = [];
    private StoneComparison _comparison = null!;

    private SpiritStoneItem Stone => _comparison.Stone;

    /// <summary>Whether a replaced stone is sold at once.</summary>
    private static bool SellsReplaced => Preferences.IsOn(KeyToggleSell, fallback: true);

    private bool CanEquip => !Stone.IsEquipped;

    /// <summary>A stone for an empty slot is worth keeping.</summary>
    private bool CanSell => CanEquip && _comparison.Worn is not null;

    /// <summary>A new stone that would lower the hero's power. Never true for kept stones or those with a skill.</summary>
    private bool IsUseless => _comparison.PowerGain < 0 && Stone is { IsInventory: false, UniqueStat: null };

    public void SetEquipStones(IEnumerable<SpiritStoneItem> offeredStones, SpiritStoneItem selected)
    {
        _offeredStones = [.. offeredStones];
        Show(selected);
    }

    protected override Node Build() => Frame(static () => Lang.K.main_equipstone,
        Paged(StoneHeader(), step => Show(_offeredStones[IndexOf(Stone) + step]),
            step => _offeredStones.ElementAtOrDefault(IndexOf(Stone) + step) is not null).Wide(InnerWidth),
        Column().Spaced(8).Across(Align.Stretch).Wide(InnerWidth).Each(() => _comparison.Lines, StatRow),
        Column().Spaced(8).Each(() => _comparison.Skills, SkillText).Sharing(),
        PowerGain(),
        Toggle("toggleSell", static () => SellsReplaced, static sells => Preferences.SaveSwitch(KeyToggleSell, sells),
            static () => Lang.K.main_popup_equipstoneinfo_changesell).ShownWhile(() => CanSell),
        Actions(),
        CloseButton(Close));

    private Flow PowerGain() => Row(
        Label(static () => Lang.K.main_battle_power).Colored(Palette.Muted).Left().Sharing(),
        Label("txtBattlePower", () => _comparison.PowerGain, static gain => Signed(gain, gain.GetUnitString(0)))
            .Sized(36).Colored(() => ColorOf(_comparison.PowerGain)))
        .Padded(24, 12).OnWell().Wide(InnerWidth).ShownWhile(() => CanEquip);

    private Flow Actions() => Row(
        Button("btnSell", AskSell, Column(
            Label(static () => Lang.K.main_sell).Styled(TextStyles.Button),
            Row(Icon("atlas_main_icon_equipstone", 40),
                Label("txtPrice", () => $"+{SpiritStoneOdds.GetSalePrice(Stone.Tier)}").Outlined()).Spaced(6)).Spaced(0))
            .PrimaryWhile(() => IsUseless, ButtonKind.Danger).Guarded().Sized(340, 124).ShownWhile(() => CanSell),
        Button("btnEquip", AskEquip, static () => Lang.K.main_popup_equip_info_btn_equip)
            .PrimaryWhile(() => _comparison.PowerGain >= 0).Guarded().Sized(400, 124))
        .Spaced(24).Named("buttonGrid").ShownWhile(() => CanEquip);

    private Node StoneHeader() => Column(
        Group(
            Icon("rays", 300).Centered().Rotating().Faded(0.3f).ShownWhile(() => Stone.Tier >= Tier.A),
            StoneWidgets.StoneCell(() => Stone, 190, StoneWidgets.ShowStone).Disabled().Centered().Named("stone"),
            Group(FrameArt("flag_new"), Label("txtNew", static () => Lang.K.main_skill_new).Sized(28).Outlined().Filling(0, 0, 18, 0))
                .At(0, 66, 128, 48).ShownWhile(() => Stone is { IsInventory: false, IsEquipped: false }))
            .Sized(360, 220).Clipped(),
        Label("txtName", () => Stone, static stone => stone.GetName()).Styled(TextStyles.Name).Sized(40).Colored(() => Palette.TextOf(Stone.Tier))).Spaced(4);

    private static Flow StatRow(Func<StoneComparison.Line> line) => Row(
        Icon(() => line().Stat.GetStatImageName()?.Name, 44),
        Label("txtStatName", () => line().Stat.GetStatName()).Sized(26).Left().High(62).Sharing(),
        Label("txtStatValueRange", () => line().Range).Styled(TextStyles.Small).Colored(Palette.Muted),
        Label("txtStat", () => line().Value).Sized(32).Wide(130).Right(),
        Label("txtChange", () => line(), static line => line.Change == 0 ? "" : Signed(line.Change, StatCategory.FormatValue(line.Stat, line.Change)))
            .Sized(26).Wide(130).Right().Colored(() => ColorOf(line().Change))).Spaced(10).Padded(20, 0).High(62).OnWell();

    private static Flow SkillText(Func<StoneComparison.Skill> skill) => Column(
        Row(
            Label("txtUniqueName", () => skill().Name).Sized(32).Colored(Palette.Heading),
            Label("txtUniqueChange", () => skill().Change, static change => change == 0 ? "" : Signed(change, Percent($"{change * 100:0.#}")))
                .Sized(28).Colored(() => ColorOf(skill().Change))).Spaced(20).Along(Align.Middle),
        Paragraph("txtUniqueDesc", () => skill().Description).Sized(26).Mid().Wide(760).ShownWhile(() => skill().Description.Length > 0))
        .Spaced(6).Padded(20, 14).OnCard().Wide(InnerWidth).Named("uniqueGroup");

    private static string Signed(BigNumber value, string text) => value > 0 ? "+" + text : text;

    private static SKColor ColorOf(BigNumber change) => change > 0 ? Palette.Good : change < 0 ? Palette.Bad : Palette.Cream;

    private int IndexOf(SpiritStoneItem stone) => _offeredStones.IndexOf(stone);

    private void Show(SpiritStoneItem stone) => _comparison = new StoneComparison(stones, skills, stone);

    private void AskEquip() => AskFirst(_comparison.PowerGain < 0,
        static () => SellsReplaced ? Lang.K.main_popup_equipstoneinfo_changestoneswap : Lang.K.main_popup_equipstoneinfo_changestone, Equip);

    private void AskSell() => AskFirst(_comparison.PowerGain > 0, static () => Lang.K.main_popup_equipstoneinfo_changestonesell, () => Sell(Stone));

    private static void AskFirst(bool isDoubtful, Func<string> question, Action proceed)
    {
        if (isDoubtful)
            UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
                Lang.K.main_notice, question(), ok: proceed, cancel: static () => { }, canDismiss: true, isDangerous: true));
        else
            proceed();
    }

    /// <summary>The replaced stone takes the new one's place in the list, to be decided on next.</summary>
    private void Equip()
    {
        var stone = Stone;
        var replaced = stones.Equip(stone);
        StoneWidgets.FlyToBench(stone, Find("stone")!);
        SFXManager.Instance.PlaySound(SFXType.Equip);
        if (replaced is null)
        {
            RemoveFromList(stone);
            return;
        }
        _offeredStones.Remove(replaced);
        _offeredStones[IndexOf(stone)] = replaced;
        if (SellsReplaced)
            Sell(replaced);
        else
            Show(replaced);
    }

    private void Sell(SpiritStoneItem stone)
    {
        ShardFlight.Show(stones.Dismantle(stone), Find("btnSell"));
        RemoveFromList(stone);
    }

    private void RemoveFromList(SpiritStoneItem stone)
    {
        var index = IndexOf(stone);
        _offeredStones.RemoveAt(index);
        if (_offeredStones.Count == 0)
            Close();
        else
            Show(_offeredStones[Math.Min(index, _offeredStones.Count - 1)]);
    }
}
