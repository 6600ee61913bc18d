namespace Quorvane.Lobby;

internal sealed class LobbyScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PanelType.Panel_Main, static () => new PanelMain(static chapter => BattleEntrance.Current!.SetGame(BattleContents.MainStage, chapter)));
        screens.Add(PopupType.Popup_Status, static () => new PopupStatus(Get<StatManager>()));
        screens.Add(PopupType.Popup_BuyEnergy, static () => new PopupBuyEnergy(new EnergyShop(Get<EnergyManager>(), Get<ItemManager>(), Get<QuestManager>())));
        screens.Add(PopupType.Popup_ChapterReward, static () =>
            new PopupChapterReward(new ChapterRewardTrack(Get<StageManager>(), Get<ItemManager>()), Get<CharacterManager>()));
        screens.Add(PopupType.Popup_ClearBattle, static () =>
            new PopupIdleRewards(new IdleRewards(Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>()), FastBattles()));
        screens.Add(PopupType.Popup_Sweep, static () => new PopupSweep(FastBattles()));
        screens.Add(PopupType.Popup_SweepQuantity, static () => new PopupSweepQuantity(FastBattles(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_ContentOpen, static () => new PopupContentOpen());
        screens.Add(PopupType.Popup_FailGuide, static () =>
            new PopupFailGuide(Get<IContentLockManager>(), Get<ChapterPackageManager>(), Get<ItemManager>(), Get<StageManager>(), Get<SpiritStoneManager>()));
        screens.Add(PopupType.Popup_HiddenChest, static () => new PopupHiddenChest(Get<HiddenBoxManager>(), Get<ItemManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_ChallengeMode, static () =>
            new PopupChallengeMode(Challenges(), Get<INavigationManager>(), Get<HonorManager>(), Get<ItemManager>()));
        screens.Add(PopupType.Popup_Announcement, static () => new PopupAnnouncement(Get<AnnouncementManager>()));
        screens.Add(PopupType.Popup_RewardList, static () => new PopupRewardList(Challenges()));
    }

    private static FastBattles FastBattles() => new(Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>(), FastBattleRewards());

    private static ChallengeBattles Challenges() =>
        new(Get<ChallengeModeManager>(), Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>(), Get<SaveManager>(), FastBattleRewards());

    private static FastBattleRewards FastBattleRewards() => new(Get<BattleStageDataManager>(), Get<SkillManager>(), Get<AbilityManager>());
}
