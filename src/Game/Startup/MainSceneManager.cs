namespace Quorvane.Startup;

/// <summary>What the game scene always holds: the field with its camera, the hero, and the battle that runs behind the lobby.</summary>
public sealed class MainSceneManager : Component
{
    private readonly StageManager _stageManager = Main.Instance.Get<StageManager>();

    public BattleView Field { get; private set; } = null!;

    public Player Player { get; private set; } = null!;

    /// <summary>The endless fight behind the lobby, in the chapter the player has reached.</summary>
    public void StartIdleBattle() =>
        GameManager.Instance!.SetGame(BattleContents.IdleStage, _stageManager.GetContentsLevel(BattleContents.MainStage));

    /// <summary>New players start in a battle, everybody else in the lobby.</summary>
    public void SetMainScene()
    {
        Player = HeroTemplate.Create(World);
        StatCalculator.InitPlayerBaseStat();
        var main = Main.Instance;
        UIManager.Instance.Root.Add(
            new LobbyField(main.Get<HiddenBoxManager>(), _stageManager, main.Get<INavigationManager>(), main.Get<IContentLockManager>()));
        var rewards = BattleSettlement.SettleUnfinished(BattleServices.Gather());
        if (_stageManager.Record is { Chapter: 0, Wave: 0 })
            GameManager.Instance!.SetGame(BattleContents.MainStage, 0);
        else
            EnterLobby(rewards);
        // Must come last: in the lobby, the bars greet the player.
        var bars = CreateBars(main);
        UIManager.Instance.Root.Add(bars, bars.Tutorial);
    }

    private void EnterLobby(List<ItemBase> rewards)
    {
        StartIdleBattle();
        UIManager.Instance.GoPanel(PanelType.Panel_Main);
        if (rewards.Count > 0)
            UIManager.Instance.PopGetReward(rewards, static () => Lang.K.main_popup_rewardlist_unfinished);
    }

    protected override void Wake()
    {
        UIManager.Instance.Root.Add(Field = new BattleView());
        BattleScene.Current = new GameBattleScene(this);
    }

    protected override void Destroyed()
    {
        BattleScene.Current = null;
        UIManager.Instance.Root.Remove(Field);
        Field.Dispose();
    }

    private MainUI CreateBars(Main main)
    {
        var (locks, equipment) = (main.Get<IContentLockManager>(), main.Get<EquipmentManager>());
        var guide = new TutorialGuide(main.Get<TutorialManager>(), _stageManager, main.Get<UpgradeManager>(), main.Get<ItemManager>(), locks,
            main.Get<MineManager>(), equipment, main.Get<SpiritStoneManager>(), main.Get<CharacterManager>(), main.Get<RuneExcavationManager>());
        var tabs = new LobbyTabs(
            main.Get<INavigationManager>(), locks, equipment, main.Get<RuneManager>(), main.Get<RuneExcavationManager>(),
            main.Get<RelicManager>(), _stageManager, main.Get<MineManager>(), main.Get<StatueManager>());
        return new MainUI(guide, tabs, main.Get<TimerManager>(), locks, main.Get<SettingManager>(), main.Get<NetworkManager>());
    }
}
