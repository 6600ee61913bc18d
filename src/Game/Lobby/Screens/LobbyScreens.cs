using Quorvane.Startup;

namespace Quorvane.Lobby;

internal sealed class LobbyScreens : IScreenList
{
    public void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Main, static () => new Panel_Main(static chapter => GameManager.Instance!.SetGame(BattleContents.MainStage, chapter)));
        screens.Add(PopupType.Popup_Status, static () => new Popup_Status());
        screens.Add(PopupType.Popup_BuyEnergy, static () => new Popup_BuyEnergy(new EnergyShop(Get<EnergyManager>(), Get<ItemManager>(), Get<QuestManager>())));
        screens.Add(PopupType.Popup_ChapterReward, static () => new Popup_ChapterReward(new ChapterRewardTrack(Get<StageManager>(), Get<ItemManager>())));
        screens.Add(PopupType.Popup_ClearBattle, static () =>
            new Popup_ClearBattle(new IdleRewards(Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>()), FastBattles()));
        screens.Add(PopupType.Popup_Sweep, static () => new Popup_Sweep(FastBattles()));
        screens.Add(PopupType.Popup_SweepQuantity, static () => new Popup_SweepQuantity(FastBattles()));
        screens.Add(PopupType.Popup_ContentOpen, static () => new Popup_ContentOpen());
        screens.Add(PopupType.Popup_FailGuide, static () => new PopupFailGuide());
        screens.Add(PopupType.Popup_HiddenChest, static () => new Popup_HiddenChest(Get<HiddenBoxManager>(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_ChallengeMode, static () => new PopupChallengeMode(Challenges()));
        screens.Add(PopupType.Popup_RewardList, static () => new PopupRewardList(Challenges()));
    }

    private static FastBattles FastBattles() => new(Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>());

    private static ChallengeBattles Challenges() => new(Get<ChallengeModeManager>(), Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>());

    private static T Get<T>() where T : class, IManager => Main.Instance.Get<T>()!;
}
