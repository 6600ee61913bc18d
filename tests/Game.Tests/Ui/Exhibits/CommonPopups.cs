namespace Quorvane.Tests.Ui.Exhibits;

public sealed class Notice : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupNotice>(static popup =>
        popup.SetData("Destroy", "Destroy 24 pieces of equipment? Their materials come back, their levels are lost.",
            cancel: static () => { }, canDismiss: true));
}

public sealed class Info : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupInfo>(static popup => popup.SetInfo(
        static () => "Rune dungeon",
        static () => string.Join("<br><br>", Enumerable.Repeat(
            "Break the tiles of a floor until the stairs appear. Every floor costs one <color=#FFDA50>rune pickaxe</color>.", 14))));
}

public sealed class ChanceInfo : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupGetChanceInfo>(static popup => popup.SetData(
        static () => "Golden chest",
        [.. Enum.GetValues<CurrencyType>().Skip(1).Take(14)
            .Select(static (type, index) => KeyValuePair.Create<ItemBase, float>(new CurrencyItem(type, 1), index == 0 ? 1 : 0.125f / index))]));
}

public sealed class Dialogue : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupDialogue>(static popup => popup.SetDialogue(
        [new DialogueData("Tuskel", static () => "Tuskel", static () => "They took the acorns. All of them. Even the one that I was sitting on.")]));
}

public sealed class StageInfo : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupStageInfo>(static popup => popup.SetData(BattleContents.MainStage, 9));
}

public sealed class RewardOfUnfinishedBattle : IScreenExhibit
{
    public void Open(UIManager screens) =>
        screens.PopGetReward([new CurrencyItem(CurrencyType.Gold, 1200), new CurrencyItem(CurrencyType.UpgradeStone, 4)],
            static () => Lang.K.main_popup_rewardlist_unfinished);
}

public sealed class Reward : IScreenExhibit
{
    public void Open(UIManager screens) => screens.PopGetReward([.. Enum.GetValues<CurrencyType>().Skip(1).Take(17)
        .Select(static (type, index) => new CurrencyItem(type, 1 + BigInteger.Pow(7, index % 9)))]);
}

public sealed class Buy : IScreenExhibit
{
    public void Open(UIManager screens) => screens.PopBuy(new CurrencyItem(CurrencyType.MinePickaxe, 10), CurrencyType.Gem, 300);
}

public sealed class ItemDetail : IScreenExhibit
{
    public void Open(UIManager screens) => screens.ShowItemDetailInfo(new CurrencyItem(CurrencyType.EquipLegendaryKey, 1));
}

public sealed class LackCurrency : IScreenExhibit
{
    public void Open(UIManager screens) => ((INotices)screens).ShowShortage(CurrencyType.CatacombTicket, long.MaxValue);
}

public sealed class Inventory : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Inventory);
}

public sealed class UseItem : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupUseItem>(static popup => popup.SetData(new CurrencyItem(CurrencyType.RandomRewardBox, 7)));
}

public sealed class SelectItem : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupSelectItem>(static popup => popup.SetData(CurrencyType.WeaponSelectionTicketA));
}

public sealed class Tooltip : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var target = Widgets.TierCell(140, static () => Tier.A, static () => "Bow").CenterAt(850, 700);
        screens.Root.Add(target);
        screens.Pop<PopupTooltip>(popup => popup.SetMonster(MonsterKey.Monster_Footman, target));
    }
}

public sealed class Toasts : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.PopToastMessage("Not enough gems");
        screens.PopToastMessage("Clear Chapter 20 to open the Rune Dungeon");
        screens.PopChangeBattlePower(1_234_000, 1_250_700);
    }
}

public sealed class Loading : IScreenExhibit
{
    public void Open(UIManager screens) => screens.PopLoading();
}
